import { type Color, Component, type Label, type Sprite } from '@engine';
import { BaseButton } from '../component/BaseButton';
import type { ButtonLook } from './PictureName';
import { showPicture } from './pictures';
import { palette } from './theme';

const captions: Readonly<Record<ButtonLook, { color: Color; outlined: boolean }>> = {
  main: { color: palette.white, outlined: true },
  highlight: { color: palette.ink, outlined: false },
  plain: { color: palette.ink, outlined: false },
  rewarded: { color: palette.ink, outlined: false },
};

/** Lower buttons have a picture of their own, with smaller corners. */
const SMALL_BELOW = 80;

/** How far the caption goes down with the pressed face. */
const SINK = 4;

/** The picture of a button: its face sinks while it is pressed and turns pale when the button is switched off. */
export class ButtonFace extends Component {
  sprite: Sprite | null = null;
  label: Label | null = null;

  private currentLook: ButtonLook = 'plain';
  private pressed = false;

  get look(): ButtonLook {
    return this.currentLook;
  }

  set look(look: ButtonLook) {
    this.currentLook = look;
    this.draw();
  }

  override onEnable(): void {
    this.node.on('touchstart', this.press, this);
    this.node.on('touchend', this.release, this);
    this.node.on('touchcancel', this.release, this);
    this.node.on(BaseButton.LOOK_CHANGED, this.draw, this);
    this.draw();
  }

  override onDisable(): void {
    this.release();
    this.node.offTarget(this);
  }

  private press(): void {
    if (this.pressed || !this.getComponent(BaseButton)?.interactable) return;
    this.pressed = true;
    if (this.label) this.label.node.y -= SINK;
    this.draw();
  }

  private release(): void {
    if (!this.pressed) return;
    this.pressed = false;
    if (this.label?.isValid) this.label.node.y += SINK;
    this.draw();
  }

  private draw(): void {
    const look = this.currentLook;
    const greyed = this.getComponent(BaseButton)?.isGreyed ?? false;
    if (this.sprite?.isValid) {
      const size = this.node.height < SMALL_BELOW ? '-small' : '';
      const state = this.pressed ? '-pressed' : '';
      showPicture(this.sprite, greyed ? `button-disabled${size}` : `button-${look}${state}${size}`);
    }
    // The pale face is grey by itself and keeps its ink rim.
    if (greyed && this.sprite?.isValid) this.sprite.grayscale = false;
    if (this.label?.isValid) {
      this.label.node.color = greyed ? palette.disabled : captions[look].color;
      this.label.outlineEnabled = captions[look].outlined && !greyed;
    }
  }
}
