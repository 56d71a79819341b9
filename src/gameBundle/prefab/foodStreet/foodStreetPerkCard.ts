/*
 * Builds the card that explains the street's perks for the bar: a summary strip, three rows and a
 * button to close. Each row has a fixed detail text, and `perkRow` returns its heading. The first
 * two headings go to the dialog for its script to fill, while the third is the same for everyone
 * and is set here.
 */
import { type GameNode, type Label, Prefab } from '@engine';
import {
  belowTopOf,
  button,
  type IconName,
  listRow,
  nameLabel,
  note,
  noteStrip,
  panelDialog,
  picture,
} from '@loader/kit';
import { FoodStreetPerkCard } from '../../Script/prefab/foodStreet/income/FoodStreetPerkCard';

const HEIGHT = 960;
const WIDTH = 832;
const TEXT_LEFT = -272;

const fromTop = belowTopOf(HEIGHT);

export default new Prefab('foodStreetPerkCard', () => {
  const { root, dialog, panel } = panelDialog(FoodStreetPerkCard, {
    name: 'foodStreetPerkCard',
    width: WIDTH + 88,
    height: HEIGHT,
    title: '饮品街 · 吧台特权',
    titleWidth: 520,
    blankClose: true,
  });
  dialog.summaryLabel = noteStrip(panel, {
    name: 'summary',
    y: fromTop(122),
    width: WIDTH,
    height: 76,
    size: 34,
    color: 'amber',
    icon: 'food-street',
  });
  // The two figures say the same: 7.5折 means paying 75% of the price, which is 25% off.
  dialog.discountLabel = perkRow(panel, 0, 'gift', '每升 1 星再减 1%，最高可享 -25%（7.5折）');
  // At 2 a star, the cap of 40 is reached after 20 stars. The numbers are plain text and must be
  // kept in step with the rules by hand.
  dialog.discoveryLabel = perkRow(panel, 1, 'coin', '主吧台每次首通合成新饮品/材料额外发放\n（每星+2，上限+40）');
  perkRow(panel, 2, 'recipe-card', '每日派对总分达 乙/甲级（75分+）即可额外获得').string =
    '3. 每日派对加赠：配方卡 ×1（双倍 ×2）';
  const close = button(panel, {
    name: 'okBtn',
    text: '知道了',
    look: 'highlight',
    y: fromTop(856),
    width: 380,
    height: 108,
  });
  close.registerClickCallback(() => dialog.closeDialog());
  return root;
});

/** Answers the row's heading. */
function perkRow(panel: GameNode, index: number, icon: IconName, detail: string): Label {
  // Rows lie 200 apart and are 184 high, so 16 stays free between them. The third ends at 674 + 92
  // = 766 below the top, above the button, which begins at 802.
  const { node } = listRow(panel, { name: `perk_${index}`, y: fromTop(274 + 200 * index), width: WIDTH, height: 184 });
  picture(node, `icon-${icon}`, { x: -340, y: 2, width: 100, height: 100 });
  const heading = nameLabel(node, { name: 'heading', x: TEXT_LEFT, y: 46, align: 'left', width: 668, height: 48 });
  note(node, { name: 'detail', text: detail, x: TEXT_LEFT, y: -24, align: 'left', width: 640, height: 80 });
  return heading;
}
