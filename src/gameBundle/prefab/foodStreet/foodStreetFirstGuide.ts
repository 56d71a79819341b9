/*
 * Builds the guide that greets the player with three steps and a button to start. The prefab
 * function walks through STEPS and makes one row for each, with the icon, heading and text placed
 * by shared constants. The dialog closes through the button or a tap on the blank area.
 */
import { type GameNode, Prefab } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import { bundlePicture, button, drawings, label, listRow, palette, panelDialog, picture, title } from '@loader/kit';
import { FoodStreetFirstGuide } from '../../Script/prefab/foodStreet/scene/FoodStreetFirstGuide';

const NAME = 'FoodStreetFirstGuideModal';
/**
 * The rows sit at y 262, 70 and -122, with 16 between them. The last ends at -210, above the
 * button's upper edge at -256, so a fourth row would not fit without a higher panel.
 */
const ROW = { width: 832, height: 176, firstY: 262, pitch: 192 };
const ICON = { name: 'icon', x: -324, width: 120, height: 120 };
const TEXT = { x: -240, width: 630, align: 'left' } as const;
/**
 * Belongs to the text width of 630, about 33 units a letter. Change the two together, and with the
 * letter size.
 */
const LETTERS_IN_A_LINE = 19;

/**
 * The icon is a function because the steps draw from different sources, a street drawing or a
 * shared picture, and it needs the row, which exists only once the prefab is built.
 */
const STEPS: readonly { heading: string; text: string; icon(row: GameNode): void }[] = [
  {
    heading: '1. 吧台研发饮品',
    text: '在吧台合成解锁新饮品，就能上架到饮品街店铺',
    icon: (row) => bundlePicture(row, { ...ICON, ...drawings.street('action_bar') }),
  },
  {
    heading: '2. 店铺上架招牌',
    text: '点任意已开店铺，把饮品放进「招牌 / 配套」槽位',
    icon: (row) => picture(row, 'icon-food-street', ICON),
  },
  {
    heading: '3. 挂机赚口碑与金币',
    text: '离线自动产口碑 + 金币分红，升星享进货折扣与跨店联名',
    icon: (row) => picture(row, 'icon-fame', ICON),
  },
];

export default new Prefab(NAME, () => {
  const { root, dialog, panel } = panelDialog(FoodStreetFirstGuide, {
    name: NAME,
    title: '欢迎来到饮品街 · 3步看懂玩法',
    titleWidth: 700,
    width: 920,
    height: 850,
    y: 20,
    blankClose: true,
  });
  for (const [index, { heading, text, icon }] of STEPS.entries()) {
    const { width, height, firstY, pitch } = ROW;
    const row = listRow(panel, { name: `StepRow_${index}`, y: firstY - pitch * index, width, height }).node;
    icon(row);
    title(row, { ...TEXT, name: 'heading', text: heading, y: 48, height: 52, color: palette.pink });
    label(row, {
      ...TEXT,
      name: 'text',
      text: breakAtPauses(text, LETTERS_IN_A_LINE),
      y: -22,
      height: 84,
      verticalAlign: 'top',
    });
  }
  const confirm = {
    name: 'ConfirmBtn',
    text: '知道了，开始经营',
    look: 'main',
    y: -310,
    width: 480,
    height: 108,
  } as const;
  button(panel, confirm).registerClickCallback(() => dialog.closeDialog());
  return root;
});
