/*
 * Lays out a dialog with two pages in one place, one for serving a guest and one for the
 * postcards, under a shared row of tabs and a daily counter. The builder makes the nodes and hands
 * them to the dialog's fields, while the stage and the serve buttons are first gathered into
 * components of their own. Extra screen height goes into the panel and the lists, and whatever
 * stands below a list moves down by the same amount.
 */
import { type GameNode, Prefab } from '@engine';
import {
  advertButton,
  box,
  bundlePicture,
  button,
  drawings,
  figure,
  label,
  nameLabel,
  note,
  noteStrip,
  panelDialog,
  picture,
  row,
  sideBubble,
  spareHeight,
  stampRow,
  title,
  USUAL_PANEL_HEIGHT,
} from '@loader/kit';
import { EPISODES_IN_STORY } from '@loader/service/guest/RegularGuestSpec';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { GuestStage, SEQUEL_ROOM } from '../../Script/prefab/battle/guest/GuestStage';
import { RegularGuestDialog } from '../../Script/prefab/battle/guest/RegularGuestDialog';
import { ServeButtons } from '../../Script/prefab/battle/guest/ServeButtons';
import { drinkPicker } from './parts/drinkPicker';
import { guestPostcard } from './parts/guestPostcard';
import { guestStrip } from './parts/guestStrip';

const WIDTH = 840;
/** From top to bottom. On a tall screen the lists grow and take the last two down. */
const Y = { tabs: 716, strip: 588, stage: 334, sequel: 84, wish: 110, picker: 54, summary: -658, buttons: -744 };
const LIST_HEIGHT = 588;
/**
 * The name plate takes its x from here too, so moving the bubble moves the name along with it.
 */
const BUBBLE = { x: 108, y: -2, width: 596, height: 196 };

export default new Prefab('regularGuestDialog', () => {
  const spare = spareHeight();
  const { root, dialog, panel } = panelDialog(RegularGuestDialog, {
    name: 'regularGuestDialog',
    title: '街角常客 · 小剧场',
    titleWidth: 540,
    width: WIDTH + 80,
    height: USUAL_PANEL_HEIGHT + spare,
    blankClose: true,
  });
  // The panel grows by spare around its centre, so half of it lifts the page and keeps the tabs at
  // the same distance from the upper edge. With a spare of 200 the page rises by 100, as the edge
  // does.
  const page = box(panel, { name: 'Page', y: spare / 2 });
  const tab = { y: Y.tabs, height: 84, size: 38 };
  dialog.tabServeBtn = button(page, { name: 'tabServeBtn', text: '吧台接待', x: -308, width: 224, ...tab });
  dialog.tabPostcardBtn = button(page, { name: 'tabPostcardBtn', text: '', x: -44, width: 280, ...tab });
  dialog.dailyCounterLabel = noteStrip(page, { name: 'dailyCounter', color: 'amber', x: 284, y: Y.tabs, width: 272 });

  const serve = box(page, { name: 'servePanel' });
  dialog.servePanelNode = serve;
  dialog.strip = guestStrip(serve, Y.strip);
  dialog.guestStage = guestStage(serve);
  dialog.picker = drinkPicker(serve, {
    top: Y.picker,
    listHeight: LIST_HEIGHT + spare,
    iconOwner: root,
    noDrinksText: '图鉴里还没有饮品哦，快去主吧台调配第一杯吧！',
  });
  // The summary and the buttons go down by the whole spare, not half, because the page itself has
  // already gone up by half. With a spare of 200 the summary is at -858 on the page and -758 on
  // the panel, 100 lower than before, just like the panel's lower edge.
  dialog.selectedSummaryLabel = note(serve, {
    name: 'selectedSummary',
    y: Y.summary - spare,
    size: 30,
    width: WIDTH,
    height: 70,
  });
  dialog.buttons = serveButtons(serve, Y.buttons - spare);

  const postcards = box(page, { name: 'postcardPanel' });
  dialog.postcardPanelNode = postcards;
  const intro = '完成每位常客的 5 话连载，即可珍藏手写明信片、限定称号与配方卡';
  note(postcards, { text: intro, y: 630, size: 30, width: WIDTH, height: 78 });
  // The centre sinks by half of what the height gains, so the upper edge stays at -102 + 688 =
  // 586, right below the intro, and only the lower edge moves.
  const list = { y: -102 - spare / 2, width: WIDTH, height: 1376 + spare, spacing: 18 };
  dialog.postcardScrollView = virtualList(postcards, { name: 'postcardScrollView', row: guestPostcard, ...list });
  return root;
});

function guestStage(parent: GameNode): GuestStage {
  const { node } = bundlePicture(parent, {
    name: 'Stage',
    ...drawings.bar('stage_guest'),
    y: Y.stage,
    width: WIDTH,
    height: 340,
  });
  const plate = (name: string, x: number, y: number) =>
    picture(node, 'caption-plate', { name, x, y, width: 200, height: 54 }).node;
  // The sequel's paper lies in the same room below the stage as the wish strip, so it starts
  // hidden.
  const paper = { name: 'stageSequel', y: Y.sequel, width: WIDTH, height: SEQUEL_ROOM - 8, active: false };
  const sequel = bundlePicture(parent, { ...drawings.stationery('note_paper'), ...paper }).node;
  // The holder has no size or place of its own; it lets the stage component handle the strip with
  // both its labels as one node.
  const wishHolder = box(parent, { name: 'WishHolder' });
  const wish = picture(wishHolder, 'note-amber', { name: 'stageClue', y: Y.wish, width: WIDTH, height: 92 }).node;
  return node.addComponent(GuestStage, {
    figure: figure(box(node, { name: 'Spot', x: -310, y: -34 }), {
      name: 'stageGuest',
      y: 14,
      width: 210,
      height: 256,
    }),
    dialogueLabel: sideBubble(node, { name: 'stageDialogue', ...BUBBLE }),
    nameLabel: title(plate('stageName', BUBBLE.x, 120), { size: 32, y: 1 }),
    episodeLabel: label(plate('stageEpisode', -8, -134), { size: 31, bold: true, y: 1 }),
    stamps: stampRow(node, { count: EPISODES_IN_STORY, size: 40, x: 296, y: -134 }),
    sequelLabel: label(sequel, {
      size: 30,
      lineHeight: 40,
      align: 'left',
      x: 28 - WIDTH / 2,
      width: WIDTH - 56,
      height: 124,
    }),
    wishHolder,
    clueLabel: nameLabel(wish, { name: 'Wish', y: 18, width: WIDTH - 40, height: 46 }),
    rewardLabel: note(wish, { name: 'Reward', y: -23, size: 30 }),
  });
}

function serveButtons(parent: GameNode, y: number): ServeButtons {
  const node = row(parent, { name: 'Buttons', y, height: 100, spacing: 12 });
  const side = { text: '', height: 88, size: 34 };
  // All four widths with their gaps come to 1116, more than the page's 840. Advisor, serve and
  // extra visit together take 208 + 316 + 292 + 24 = 840, exactly the page.
  return node.addComponent(ServeButtons, {
    advisor: button(node, { name: 'advisorBtn', width: 208, ...side }),
    serve: button(node, { name: 'serveActionBtn', text: '', width: 316, height: 100 }),
    boost: advertButton(node, { name: 'boostOrderBtn', width: 264, ...side }),
    extraVisit: advertButton(node, { name: 'extraVisitBtn', width: 292, ...side }),
  });
}
