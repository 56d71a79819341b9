import { BlockInput, GameNode, type Label, Layout, Sprite } from '@engine';
import type { BaseButton } from '../component/BaseButton';
import type { BaseDialog } from '../component/BaseDialog';
import { BlankHint } from './BlankHint';
import { closeButton } from './buttons';
import { box, componentOf, screenSized } from './nodes';
import { loadKitPictures, picture, showPicture } from './pictures';
import { StaysOnScreen, USUAL_PANEL_HEIGHT } from './tallPanels';
import { label, title } from './text';
import { palette, typeSize } from './theme';

export interface PanelDialogOptions {
  /** Name of the root: the last part of the prefab's path. */
  name: string;
  /** Size of the panel. */
  width: number;
  height: number;
  /** Place of the panel's middle on the screen. */
  y?: number;
  title?: string;
  titleWidth?: number;
  /** A round × on the panel's upper right corner; it closes the dialog. Default: with a title. */
  close?: boolean;
  /** A tap beside the panel closes the dialog. Default: with a `blankHint`. */
  blankClose?: boolean;
  /** The line below the panel that says so, such as "点击空白处关闭". */
  blankHint?: string;
}

export interface PanelDialog<T extends BaseDialog> {
  /** What the prefab's builder answers. */
  root: GameNode;
  dialog: T;
  mask: GameNode;
  /** Holds the content; its origin is its middle. */
  panel: GameNode;
  titleLabel: Label | null;
  closeButton: BaseButton | null;
}

/** The frame that all dialogs share: the dimmed screen "Mask" and the cream "Panel", bound to the dialog component. */
export function panelDialog<T extends BaseDialog>(type: new () => T, options: PanelDialogOptions): PanelDialog<T> {
  const { name, width, height, y = 0, blankHint, blankClose = blankHint !== undefined } = options;
  void loadKitPictures();
  const root = new GameNode(name);
  const mask = dimmer(root);
  const panel = box(root, { name: 'Panel', y, width, height });
  showPicture(panel.addComponent(Sprite), 'panel');
  panel.addComponent(BlockInput);
  const titleLabel = options.title === undefined ? null : titlePlate(panel, options.title, options.titleWidth);
  const hasClose = options.close ?? titleLabel !== null;
  const close = hasClose ? closeButton(panel, { name: 'closeBtn', x: width / 2 - 24, zIndex: 2 }) : null;
  if (blankHint) hintPlate(panel, blankHint).addComponent(BlankHint, { mask });
  setPanelHeight(panel, height);
  if (height > USUAL_PANEL_HEIGHT) root.addComponent(StaysOnScreen, { panel });
  const dialog = root.addComponent(type, {
    maskNode: mask,
    panelNode: panel,
    closeOnBlankClick: blankClose,
  } as Partial<T>);
  close?.registerClickCallback(() => dialog.closeDialog());
  return { root, dialog, mask, panel, titleLabel, closeButton: close };
}

function hintPlate(panel: GameNode, text: string): GameNode {
  const size = 30;
  const plate = picture(panel, 'night-plate', { name: 'blankHint', width: text.length * size + 64, height: 62 }).node;
  label(plate, { text, size, color: palette.white });
  return plate;
}

/**
 * Makes the panel as high as its content, a column. `top` and `bottom` are the space above and below; a title takes
 * about half of the upper one.
 */
export function fitPanel(panel: GameNode, content: GameNode, top: number, bottom: number): void {
  componentOf(content, Layout).updateNow();
  setPanelHeight(panel, content.height + top + bottom);
  content.y = (bottom - top) / 2;
}

/** What stands at the panel's edges goes along. */
export function setPanelHeight(panel: GameNode, height: number): void {
  const edges = { titleNode: height / 2 - 6, closeBtn: height / 2 - 18, blankHint: -height / 2 - 56 };
  panel.height = height;
  for (const [name, y] of Object.entries(edges)) {
    const node = panel.getChildByName(name);
    if (node) node.y = y;
  }
}

/** A full-screen shade that lets no touch through. */
export function dimmer(parent: GameNode, name = 'Mask'): GameNode {
  const mask = screenSized(picture(parent, 'white', { name, color: palette.dim }).node);
  mask.addComponent(BlockInput);
  return mask;
}

/** The pink plate with ribbon ends that lies over a panel's upper edge. Answers the text "title". */
export function titlePlate(panel: GameNode, text: string, width = 380): Label {
  const y = panel.height / 2 - 6;
  const plate = picture(panel, 'title-plate', { name: 'titleNode', y, width, height: 88, zIndex: 1 });
  return title(plate.node, { name: 'title', text, y: 2, size: typeSize.dialogTitle, width: width - 40, height: 70 });
}
