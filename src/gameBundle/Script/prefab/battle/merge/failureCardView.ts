import { BlockInput, type GameNode, Graphics, type Label, type RichText, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { box, button, closeButton, dimmer, emptyPicture, label, palette, picture, richText, title } from '@loader/kit';

const WIDTH = 900;
const HEIGHT = 1240;

export const TITLE_SIZE = 70;
/** In the middle, and clear of the stamp. */
export const TITLE_WIDTH = 640;

export interface FailureCardView {
  card: GameNode;
  titleLabel: RichText;
  resultIcon: Sprite;
  methodSymbol: GameNode;
  roleQuestion: GameNode;
  statusLabel: Label;
  descriptionLabel: Label;
  nextStepLabel: Label;
  materialsNode: GameNode;
  closeButton: BaseButton;
  clearButton: BaseButton;
  adjustButton: BaseButton;
}

/** The card about an odd drink, on a bare node. `width` and `height` are those of the screen. */
export function buildFailureCard(root: GameNode, width: number, height: number): FailureCardView {
  dimmer(root);
  const panel = box(root, { name: 'Panel', y: -60, width: WIDTH, height: HEIGHT });
  panel.addComponent(BlockInput);
  const scale = Math.max(0.35, Math.min(1, (width - 64) / WIDTH, (height - 220) / HEIGHT));
  const card = box(panel, { name: 'Card', width: WIDTH, height: HEIGHT, scale });
  picture(card, 'panel', { name: 'CardBackground', width: WIDTH, height: HEIGHT });
  const header = picture(card, 'title-plate', { name: 'Header', y: 612, width: 360, height: 86 }).node;
  title(header, { name: 'HeaderText', text: '本次出品', y: 2, size: 46, width: 320, height: 68 });
  const name = { y: 484, size: TITLE_SIZE, width: TITLE_WIDTH, font: 'title' } as const;
  const titleLabel = richText(card, { name: 'ResultName', ...name });
  stamp(card);
  const wash = box(card, { name: 'ResultWash', y: 256, width: 420, height: 230 }).addComponent(Graphics);
  wash.fillColor = '#FFE9CF';
  wash.ellipse(0, 0, 200, 88).fill();
  const resultIcon = emptyPicture(card, { name: 'ResultIcon', y: 272, width: 400, height: 260 });

  const role = picture(card, 'strip-dashed', { name: 'MissingRole', y: 66, width: 680, height: 92 }).node;
  const symbol = box(role, { name: 'RoleSymbol', x: -280, width: 80, height: 68 });
  const methodSymbol = pan(symbol);
  const question = { name: 'RoleQuestion', text: '?', size: 50, color: palette.muted, width: 80, height: 68 };
  const roleQuestion = title(symbol, question).node;
  const statusLabel = label(role, { name: 'StatusText', size: 36, bold: true, width: 490, height: 84 });
  const descriptionLabel = label(card, { name: 'Description', y: -38, size: 34, width: 800, height: 90 });
  const nextStep = { name: 'NextStep', y: -140, bold: true, width: 800, height: 90, color: palette.amber };
  const nextStepLabel = label(card, nextStep);
  const materialsNode = box(card, { name: 'OriginalInputs', y: -304, width: 800, height: 184 });

  const face = { y: -500, width: 360, height: 104 };
  const clear = { name: 'ClearButton', labelName: 'ClearButtonText', text: '清空重选', x: -195, ...face };
  const adjust = { name: 'AdjustButton', labelName: 'AdjustButtonText', text: '保留调整', x: 195, ...face };
  return {
    card,
    titleLabel,
    resultIcon,
    methodSymbol,
    roleQuestion,
    statusLabel,
    descriptionLabel,
    nextStepLabel,
    materialsNode,
    closeButton: closeButton(card, { name: 'CloseButton', x: WIDTH / 2 - 24, y: HEIGHT / 2 - 18 }),
    clearButton: button(card, clear),
    adjustButton: button(card, { ...adjust, look: 'highlight' }),
  };
}

/** "未完成", as stamped on the card in a hurry. */
function stamp(card: GameNode): void {
  const node = box(card, { name: 'IncompleteStamp', x: 364, y: 470, width: 70, height: 108, angle: -6 });
  const frame = node.addComponent(Graphics);
  frame.strokeColor = palette.pink;
  frame.lineWidth = 3;
  frame.roundRect(-33, -58, 66, 116, 16).stroke();
  const text = { text: '未\n完\n成', size: 32, lineHeight: 34, width: 56, height: 108 };
  title(node, { name: 'StampText', color: palette.pink, ...text });
}

/** Stands for a missing step of the work: a pan with its handle. */
function pan(parent: GameNode): GameNode {
  const node = box(parent, { name: 'MethodSymbol', width: 80, height: 68 });
  const drawing = node.addComponent(Graphics);
  drawing.strokeColor = palette.muted;
  drawing.lineWidth = 7;
  drawing.lineCap = 'round';
  drawing.lineJoin = 'round';
  drawing.moveTo(-32, 8).lineTo(14, 8).stroke();
  drawing.moveTo(-28, 8).quadraticCurveTo(-26, -18, -9, -18).quadraticCurveTo(8, -18, 10, 8).stroke();
  drawing.moveTo(14, 8).lineTo(34, 16).stroke();
  return node;
}
