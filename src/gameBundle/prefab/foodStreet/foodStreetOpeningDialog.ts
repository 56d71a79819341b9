/*
 * Builds the dialog for opening a new shop: a preview of the room with the shop's emblem and name,
 * the progress towards the opening, the benefits, the rule and the button to open. Parts that
 * overlap the room are added after it so that they lie in front. What depends on the shop is
 * stored on the dialog for its script; the caption and the benefits are fixed text.
 */
import { Prefab, Sprite } from '@engine';
import {
  belowTopOf,
  button,
  componentOf,
  emptyPicture,
  label,
  note,
  noteStrip,
  panelDialog,
  picture,
  title,
} from '@loader/kit';
import { FoodStreetOpeningDialog } from '../../Script/prefab/foodStreet/shop/FoodStreetOpeningDialog';
import { shopRoom } from './parts/shopRoom';

const HEIGHT = 1090;
const ROOM_WIDTH = 800;

const fromTop = belowTopOf(HEIGHT);

export default new Prefab('foodStreetOpeningDialog', () => {
  const { root, dialog, panel } = panelDialog(FoodStreetOpeningDialog, {
    name: 'foodStreetOpeningDialog',
    width: 900,
    height: HEIGHT,
    title: '新店开张',
    titleWidth: 420,
    blankHint: '点击空白处关闭',
  });
  dialog.shopPreview = shopRoom(panel, { name: 'shopPreview', y: fromTop(290), width: ROOM_WIDTH });
  const caption = picture(panel, 'caption-plate', { x: -286, y: fromTop(122), width: 196, height: 56 }).node;
  title(caption, { text: '等待开张', y: 1, size: 34 });
  const emblem = picture(panel, 'button-round', { name: 'emblem', x: -310, y: fromTop(520), width: 148, height: 148 });
  dialog.shopIcon = emptyPicture(emblem.node, { name: 'shopIcon', y: 4, width: 100, height: 100 }).node;
  // Starts 18 to the right of the emblem, whose edge is at -310 + 74 = -236. Being aligned left, a
  // long name grows away from it.
  dialog.shopNameLabel = title(panel, { name: 'shopNameLabel', x: -218, y: fromTop(564), size: 54, align: 'left' });

  const strip = { name: 'collectionProgressNode', y: fromTop(664), width: 812, height: 76, size: 34 };
  dialog.collectionProgressLabel = noteStrip(panel, { ...strip, icon: 'tick' });
  // The strip's helper gives back only the label, so its ground and sign are found through the
  // tree. This needs the label to be a direct child of the ground, and the sign to be a child
  // named `icon`, which is why an icon has to be passed above.
  const ground = dialog.collectionProgressLabel.node.parent!;
  dialog.collectionProgressGround = componentOf(ground, Sprite);
  dialog.collectionProgressSign = componentOf(ground.getChildByName('icon')!, Sprite);
  // The percentages and coins are written out here and do not follow the rules, so a change of the
  // bonuses needs a change of this text.
  label(panel, {
    name: 'openingDescriptionLabel',
    text: '开业立享：吧台进货 -1% · 新品首通 +2金币\n升星最高叠加至进货 -25%、新品 +40金币',
    y: fromTop(774),
    lineHeight: 48,
  });
  dialog.openingRuleLabel = note(panel, { name: 'openingRuleLabel', y: fromTop(856) });
  dialog.openButton = button(panel, {
    name: 'openButton',
    text: '开业迎客',
    look: 'main',
    y: fromTop(974),
    width: 440,
    height: 120,
  });
  return root;
});
