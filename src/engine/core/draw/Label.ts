import type { Color } from '../geometry';
import type { SizeSource } from '../tree/SpatialNode';
import { DrawingComponent } from './DrawingComponent';
import { drawnProperties } from './drawnProperties';
import { layoutText, type Overflow, type TextLayout } from './layoutText';
import { type FontFace, typefaces } from './TextMeasurer';

/**
 * A text in the node's colour. With overflow 'none' the node takes the text's size, with 'resizeHeight' its height.
 * The size is right as soon as it is read.
 */
export class Label extends DrawingComponent implements SizeSource {
  static override readonly unique = true;
  static override readonly notCopied = ['finished', 'typefacesVersion'];

  declare string: string;
  declare font: FontFace | null;
  declare fontSize: number;
  /** 0 means 1.25 times the type size. */
  declare lineHeight: number;
  declare bold: boolean;
  declare horizontalAlign: 'left' | 'center' | 'right';
  declare verticalAlign: 'top' | 'center' | 'bottom';
  declare overflow: Overflow;
  /** For 'clamp' and 'shrink': several lines. */
  declare wrap: boolean;
  declare outlineWidth: number;
  declare outlineColor: Color;
  declare outlineEnabled: boolean;
  declare grayscale: boolean;
  declare letterSpacing: number;

  private finished: TextLayout | null = null;
  private typefacesVersion = 0;

  /** The lines as they are drawn. */
  get layout(): TextLayout {
    this.settle();
    return this.finished!;
  }

  override onAttached(): void {
    this.node.sizeSource = this;
    this.propertyChanged();
  }

  override onEnable(): void {
    this.followTypefaces();
  }

  override onDestroy(): void {
    if (this.node.sizeSource === this) this.node.sizeSource = null;
  }

  override propertyChanged(): void {
    this.finished = null;
    // The parent's layout has to look at this node again.
    this.node?.boxChanged();
    super.propertyChanged();
  }

  followTypefaces(): void {
    if (this.typefacesVersion !== typefaces.version) this.propertyChanged();
  }

  settle(): void {
    if (this.finished) return;
    this.typefacesVersion = typefaces.version;
    const { node, font, fontSize, bold, letterSpacing } = this;
    const width = node.storedWidth;
    const style = { font, fontSize, bold, letterSpacing };
    const layout = layoutText(String(this.string ?? ''), style, {
      width,
      height: node.storedHeight,
      overflow: this.overflow,
      wrap: this.wrap,
      lineHeight: this.lineHeight,
    });
    this.finished = layout;
    if (this.overflow === 'none') node.writeSize(layout.width, layout.height);
    else if (this.overflow === 'resizeHeight') node.writeSize(width, layout.height);
  }

  resized(): void {
    this.propertyChanged();
  }

  updateNow(): void {
    this.settle();
  }
}

drawnProperties(Label, {
  string: '',
  font: 'body',
  fontSize: 40,
  lineHeight: 0,
  bold: false,
  horizontalAlign: 'center',
  verticalAlign: 'center',
  overflow: 'none',
  wrap: true,
  outlineWidth: 0,
  outlineColor: '#000000',
  outlineEnabled: true,
  grayscale: false,
  letterSpacing: 0,
});
