import { Graphics, type GraphicsCommand } from '../core/draw/Graphics';
import { Label } from '../core/draw/Label';
import { Mask } from '../core/draw/Mask';
import { Sprite } from '../core/draw/Sprite';
import type { GameNode } from '../core/tree/GameNode';
import { WebView } from '../core/ui/WebView';
import type { TextRun } from './Glyphs';
import type { KeptBranch } from './KeptBranch';
import type { Mesh } from './Mesh';
import { DrawnItem } from './ScreenDiff';

/** What the renderer keeps for a node: its drawing components, and what was made of them. */
export class Drawn {
  sprite: Sprite | null = null;
  label: Label | null = null;
  graphics: Graphics | null = null;
  mask: Mask | null = null;
  webView: WebView | null = null;
  readonly item = new DrawnItem();

  mesh: Mesh | null = null;
  meshPixels = 0;
  private meshCommands: readonly GraphicsCommand[] = [];
  private meshLength = 0;

  text: TextRun | null = null;
  branch: KeptBranch | null = null;

  constructor(node: GameNode) {
    this.lookAgain(node);
  }

  lookAgain(node: GameNode): void {
    this.sprite = null;
    this.label = null;
    this.graphics = null;
    this.mask = null;
    this.webView = null;
    for (const component of node.components) {
      if (!component.running) continue;
      if (component instanceof Sprite) this.sprite = component;
      else if (component instanceof Label) this.label = component;
      else if (component instanceof Graphics) this.graphics = component;
      else if (component instanceof Mask) this.mask = component;
      else if (component instanceof WebView) this.webView = component;
    }
  }

  /** Commands are only ever added, or begun anew in another list. */
  meshIsCurrent(commands: readonly GraphicsCommand[], pixels: number): boolean {
    const same = this.mesh && this.meshCommands === commands && this.meshLength === commands.length;
    if (same && pixels <= this.meshPixels * 1.5) return true;
    this.meshCommands = commands;
    this.meshLength = commands.length;
    this.meshPixels = pixels;
    return false;
  }
}
