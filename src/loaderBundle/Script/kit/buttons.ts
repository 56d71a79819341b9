import { type GameNode, Label, type NodeOptions, Sprite, TouchArea } from '@engine';
import { clamp } from '../common/clamp';
import { BaseButton } from '../component/BaseButton';
import { ButtonFace } from './ButtonFace';
import { box, componentOf, fingerSized, row } from './nodes';
import type { ButtonLook, EntranceColor, IconName, PictureName } from './PictureName';
import { picture, showPicture } from './pictures';
import { title } from './text';
import { palette, touchSize, typeSize } from './theme';

const ICON_GAP = 10;
/** In a text it stands for the advert mark. */
const ADVERT_SIGN = /^📺\s*/u;

export interface ButtonOptions extends NodeOptions {
  name: string;
  text: string;
  /** 'main' once a screen, 'highlight' for the better choice, 'rewarded' for adverts; default 'plain'. */
  look?: ButtonLook;
  /** Letter size; default 44 % of the height, at least 30. */
  size?: number;
  icon?: IconName;
  /** Name of the caption's node; default "Label". */
  labelName?: string;
}

/** A button with a caption, 300 × 92 unless told otherwise. Its caption: `buttonLabel(button)`. */
export function button(parent: GameNode, options: ButtonOptions): BaseButton {
  const { width = 300, height = 92, look = 'plain', icon, text, labelName: name = 'Label' } = options;
  const size = options.size ?? clamp(Math.round(height * 0.44), 30, typeSize.mainButton);
  const node = fingerSized(box(parent, { ...options, width, height }));
  const sprite = node.addComponent(Sprite);
  const caption = { name, text, size, outline: palette.plum };
  // The face ends above the lip, so what stands on it is centred a little higher.
  const y = Math.round(height * 0.045);
  let label: Label;
  if (icon) {
    const content = row(node, { name: 'Content', y, spacing: ICON_GAP });
    picture(content, `icon-${icon}`, { name: 'Icon', width: height * 0.56, height: height * 0.56 });
    label = title(content, caption);
  } else {
    label = title(node, { ...caption, y, width: captionWidth(node), height: height * 0.8 });
  }
  const base = node.addComponent(BaseButton);
  node.addComponent(ButtonFace, { sprite, label, look });
  setButtonText(base, text);
  return base;
}

/** A button that plays a rewarded video: gold unless told otherwise, with the advert mark before its caption. */
export function advertButton(parent: GameNode, options: Omit<ButtonOptions, 'icon'>): BaseButton {
  return button(parent, { look: 'rewarded', ...options, icon: 'advert' });
}

const captionWidth = (button: GameNode) => button.width - Math.min(40, button.height * 0.4);

export function buttonLabel(button: BaseButton): Label {
  return componentOf(button.node, ButtonFace).label!;
}

/** A long caption becomes smaller. A button with an icon leaves out a leading 📺. */
export function setButtonText(button: BaseButton, text: string): void {
  const content = button.node.getChildByName('Content');
  buttonLabel(button).string = content ? text.replace(ADVERT_SIGN, '') : text;
  if (!content) return;
  const width = content.children.reduce((sum, child) => sum + child.width, ICON_GAP);
  content.scale = Math.min(1, captionWidth(button.node) / width);
}

export function setButtonLook(button: BaseButton, look: ButtonLook): void {
  componentOf(button.node, ButtonFace).look = look;
}

export interface PictureButtonOptions extends NodeOptions {
  name: string;
  /** Size of the picture; the area that can be tapped is at least 88 × 88 around it. */
  size?: number;
}

/** A tappable picture without caption; the picture is the child "Picture". */
export function pictureButton(parent: GameNode, name: PictureName, options: PictureButtonOptions): BaseButton {
  const size = options.size ?? touchSize;
  const area = Math.max(size, touchSize);
  const node = box(parent, { width: area, height: area, ...options });
  picture(node, name, { name: 'Picture', width: size, height: size });
  return node.addComponent(BaseButton);
}

export function closeButton(parent: GameNode, options: PictureButtonOptions): BaseButton {
  return pictureButton(parent, 'button-close', { size: 84, width: 112, height: 112, ...options });
}

export function plusButton(parent: GameNode, options: PictureButtonOptions): BaseButton {
  return pictureButton(parent, 'button-plus', { size: 46, ...options });
}

export interface PriceButtonOptions extends NodeOptions {
  /** Default "BuyBtn". */
  name?: string;
  price?: string;
  icon?: IconName;
}

/** The small button with a coin and a price: "Layout" > "icon", "CountLab". 165 × 54 unless told otherwise. */
export function priceButton(parent: GameNode, options: PriceButtonOptions = {}): BaseButton {
  const { name = 'BuyBtn', price = '', icon = 'coin', width = 165, height = 54 } = options;
  const node = fingerSized(box(parent, { ...options, name, width, height }));
  showPicture(node.addComponent(Sprite), 'price-button');
  const content = row(node, { name: 'Layout', y: 3, spacing: 8 });
  picture(content, `icon-${icon}`, { name: 'icon', width: height * 0.7, height: height * 0.7 });
  title(content, { name: 'CountLab', text: price, size: Math.round(height * 0.63) });
  return node.addComponent(BaseButton);
}

/** Green for a discount, ink for the full price. */
export function setPrice(button: BaseButton, price: string, discounted = false): void {
  const label = button.node.findByPath('Layout/CountLab')!;
  componentOf(label, Label).string = price;
  label.color = discounted ? palette.green : palette.ink;
}

export interface EntryOptions extends NodeOptions {
  name: string;
  text: string;
  icon: IconName;
}

/** A round entry at the screen's edge, 98 × 98, with its name ("Label") below; a tap on that counts too. */
export function roundEntry(parent: GameNode, options: EntryOptions): BaseButton {
  const { width = 98, height = 98 } = options;
  const node = box(parent, { ...options, width, height });
  showPicture(node.addComponent(Sprite), 'button-round');
  picture(node, `icon-${options.icon}`, { name: 'icon', y: 2, width: 62, height: 62 });
  title(node, { text: options.text, y: -54, size: 30, outline: palette.white });
  node.addComponent(TouchArea, { below: 24 });
  return node.addComponent(BaseButton);
}

export interface EntranceOptions extends EntryOptions {
  color: EntranceColor;
}

/** One of the big coloured entrances below the counter, 152 × 152, with its name ("Label") on a plate. */
export function entranceButton(parent: GameNode, options: EntranceOptions): BaseButton {
  const { width = 152, height = 152 } = options;
  const node = box(parent, { ...options, width, height });
  picture(node, `entrance-${options.color}`, { name: 'Background', y: 4, width: 136, height: 136 });
  picture(node, `icon-${options.icon}`, { name: 'icon', y: 14, width: 90, height: 90 });
  const plate = picture(node, 'caption-plate', { name: 'Plate', y: -65, width: 164, height: 50 });
  title(plate.node, { text: options.text, y: 1, size: 36, width: 144, height: 46 });
  return node.addComponent(BaseButton);
}
