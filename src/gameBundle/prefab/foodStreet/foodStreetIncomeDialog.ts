/*
 * Builds the dialog in which the player collects what the street has earned. From top to bottom it
 * holds a stage with the two amounts, a row with the elapsed time and its progress bar, and two
 * claim buttons. Labels that change are left without text here and stored on the dialog for its
 * script. Both claim buttons come from the shared claimButtons helpers, and the lower one gets an
 * extra line with its amounts.
 */
import { type GameNode, type Label, Mask, Prefab } from '@engine';
import {
  belowTopOf,
  box,
  button,
  buttonLabel,
  type IconName,
  listRow,
  note,
  palette,
  panelDialog,
  picture,
  progressBar,
  richText,
  row,
  title,
} from '@loader/kit';
import { FoodStreetIncomeDialog } from '../../Script/prefab/foodStreet/income/FoodStreetIncomeDialog';
import { doubleClaimButton, normalClaimButton } from './parts/claimButtons';

const HEIGHT = 1050;
const WIDTH = 812;
const STAGE_HEIGHT = 390;
/**
 * The left edge of the texts in the time row, 34 inside it: -372. The progress bar starts there
 * too, since -86 - 572 / 2 = -372, so move them together.
 */
const TEXT_LEFT = 34 - WIDTH / 2;

const fromTop = belowTopOf(HEIGHT);

export default new Prefab('foodStreetIncomeDialog', () => {
  const { root, dialog, panel } = panelDialog(FoodStreetIncomeDialog, {
    name: 'foodStreetIncomeDialog',
    width: 900,
    height: HEIGHT,
    title: '经营收益',
    titleWidth: 420,
    blankHint: '点击空白处关闭',
  });
  const stage = picture(panel, 'note-amber', {
    name: 'stage',
    y: fromTop(262),
    width: WIDTH,
    height: STAGE_HEIGHT,
  }).node;
  const light = box(stage, { name: 'light', width: WIDTH, height: STAGE_HEIGHT });
  // The rays are 1100 wide and high, far larger than the stage, and the mask cuts them off at its
  // edge. It sits on a box of its own, so the prizes and the button, which are siblings, are not
  // clipped.
  light.addComponent(Mask);
  picture(light, 'rays', { y: -30, width: 1100, height: 1100 });
  dialog.incomeAmountLabel = prize(stage, 'fame', 'incomeAmountLabel', -165);
  dialog.accumulatedCoinLabel = prize(stage, 'coin', 'accumulatedCoinLabel', 165);
  dialog.comboButton = button(stage, {
    name: 'IncomeComboEntryButton',
    text: '',
    x: 222,
    y: 146,
    width: 340,
    height: 64,
    size: 28,
  });
  Object.assign(buttonLabel(dialog.comboButton), { font: 'body', bold: true });

  const time = listRow(panel, { name: 'time', y: fromTop(574), width: WIDTH, height: 200 }).node;
  dialog.accumulatedTimeLabel = richText(time, {
    name: 'accumulatedTimeLabel',
    x: TEXT_LEFT,
    y: 56,
    font: 'title',
    size: 38,
    align: 'left',
  });
  dialog.idleProgressBar = progressBar(time, {
    name: 'idleProgressBar',
    x: -86,
    y: 4,
    width: 572,
    height: 36,
    color: 'green',
  });
  dialog.hourlyIncomeLabel = note(time, {
    name: 'hourlyIncomeLabel',
    x: TEXT_LEFT,
    y: -54,
    align: 'left',
    width: 748,
    height: 40,
  });
  dialog.expandButton = button(time, {
    name: 'expandButton',
    text: '扩容',
    look: 'highlight',
    x: 302,
    y: 30,
    width: 160,
    height: 88,
  });

  dialog.doubleClaimButton = doubleClaimButton(panel, fromTop(756));
  dialog.normalClaimButton = normalClaimButton(panel, { y: fromTop(918), height: 152 });
  // Moves the caption up from the middle to make room for the line of amounts at y -22.
  buttonLabel(dialog.normalClaimButton).node.y = 34;
  const amounts = row(dialog.normalClaimButton.node, { name: 'amounts', y: -22, spacing: 32 });
  dialog.normalClaimAmountLabel = amount(amounts, 'fame', 'normalClaimAmountLabel');
  dialog.normalClaimCoinLabel = amount(amounts, 'coin', 'coinCountLabel');
  return root;
});

/** A currency on its pedestal. */
function prize(stage: GameNode, icon: IconName, name: string, x: number): Label {
  // Drawn first, because the icon's lower edge at -74 reaches over the pedestal's upper edge at
  // -46 and has to lie in front. At x -165 and 165 the labels of 310 leave 20 between the two
  // prizes.
  picture(stage, 'pedestal', { x, y: -78, width: 230, height: 64 });
  picture(stage, `icon-${icon}`, { x, y: 4, width: 156, height: 156 });
  return title(stage, { name, x, y: -148, size: 60, width: 310, height: 76, outline: palette.white });
}

function amount(amounts: GameNode, icon: IconName, name: string): Label {
  // A row within a row keeps the icon next to its own number, while the outer spacing of 32
  // separates the currencies.
  const group = row(amounts, { name: icon });
  picture(group, `icon-${icon}`, { width: 44, height: 44 });
  return title(group, { name, size: 36 });
}
