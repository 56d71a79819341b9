/*
 * Builds the dialog for extending how long the street can earn: the present limit and the extended
 * one side by side, a progress bar with labels beneath it, and an advert button. `capCard` builds
 * both limits and returns the label for the value. Values, the button's caption and the note are
 * left empty for the dialog's script.
 */
import { type Color, type GameNode, type Label, Prefab } from '@engine';
import {
  advertButton,
  belowTopOf,
  bundlePicture,
  drawings,
  listRow,
  note,
  palette,
  panelDialog,
  picture,
  progressBar,
  title,
} from '@loader/kit';
import { OperationTimeExpansionDialog } from '../../Script/prefab/foodStreet/income/OperationTimeExpansionDialog';

const HEIGHT = 780;
const BAR_WIDTH = 720;

const fromTop = belowTopOf(HEIGHT);

export default new Prefab('operationTimeExpansionDialog', () => {
  const { root, dialog, panel } = panelDialog(OperationTimeExpansionDialog, {
    name: 'operationTimeExpansionDialog',
    width: 840,
    height: HEIGHT,
    title: '经营时间扩容',
    titleWidth: 440,
    blankHint: '点击空白处关闭',
  });
  dialog.currentLabel = capCard(panel, { name: 'current', caption: '当前', x: -220, color: palette.ink });
  // Fits between the cards, whose inner edges are at x -70 and 70: an arrow of 76 leaves 32 on
  // each side.
  picture(panel, 'icon-arrow', { y: fromTop(226), width: 76, height: 76 });
  dialog.expandedLabel = capCard(panel, { name: 'expanded', caption: '扩容后', x: 220, color: palette.green });

  dialog.progressBar = progressBar(panel, {
    name: 'progressBar',
    y: fromTop(414),
    width: BAR_WIDTH,
    height: 40,
    color: 'green',
  });
  const y = fromTop(466);
  // The start and end labels hang on the two ends of the bar, -360 and 360, and are aligned
  // inwards. Taking both from BAR_WIDTH keeps them there when the bar changes.
  dialog.progressStartLabel = note(panel, { name: 'progressStartLabel', x: -BAR_WIDTH / 2, y, align: 'left' });
  dialog.progressTextLabel = title(panel, { name: 'progressTextLabel', y, size: 34 });
  dialog.progressEndLabel = note(panel, { name: 'progressEndLabel', x: BAR_WIDTH / 2, y, align: 'right' });
  dialog.expandButton = advertButton(panel, {
    name: 'expandButton',
    text: '',
    y: fromTop(594),
    width: 560,
    height: 116,
    size: 46,
  });
  dialog.noteLabel = note(panel, { name: 'noteLabel', y: fromTop(698), size: 30 });
  return root;
});

function capCard(panel: GameNode, options: { name: string; caption: string; x: number; color: Color }): Label {
  const { name, caption, x, color } = options;
  // The colour also decides the look of the row: only palette.green marks it as done. Another
  // green would colour the value but leave the ground plain.
  const { node } = listRow(panel, { name, x, y: fromTop(226), width: 300, height: 270, done: color === palette.green });
  note(node, { text: caption, y: 98, size: 32 });
  bundlePicture(node, {
    name: 'hourglass',
    ...drawings.street('hourglass'),
    y: 14,
    width: 116,
    height: 116,
    fit: 'contain',
  });
  // The label's name is made from the card's, so `current` gives `currentLabel`.
  return title(node, { name: `${name}Label`, y: -82, size: 56, color });
}
