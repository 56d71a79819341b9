import { DrawingComponent } from '../draw/DrawingComponent';
import { drawnProperties } from '../draw/drawnProperties';
import type { GameNode } from '../tree/GameNode';

/** A touch flips it and reports; code that sets `isChecked` reports nothing. */
export class Toggle extends DrawingComponent {
  static override readonly unique = true;

  declare isChecked: boolean;
  /** Shown while checked. */
  declare checkMark: GameNode | null;
  onToggle: ((checked: boolean) => void) | null = null;

  override onAttached(): void {
    this.propertyChanged();
  }

  override onEnable(): void {
    this.node.on('touchend', this.flip, this);
  }

  override onDisable(): void {
    this.node.off('touchend', this.flip, this);
  }

  override propertyChanged(): void {
    if (this.checkMark) this.checkMark.active = this.isChecked;
  }

  private flip(): void {
    this.isChecked = !this.isChecked;
    this.onToggle?.(this.isChecked);
  }
}

drawnProperties(Toggle, { isChecked: false, checkMark: null });
