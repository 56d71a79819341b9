/*
 * Builds the cat's dialog: her stage stays on top, and below it come three sections, for sending
 * her off, for waiting while she is out and for the clue she brings. The sections are made hidden
 * in one column, and the dialog receives their components to choose which one shows. A shared
 * helper gives each section its box, its upper edge and a row of buttons at the bottom. Extra
 * screen height goes only to the send-off section with its drink list.
 */
import { type GameNode, Prefab } from '@engine';
import {
  advertButton,
  box,
  bundlePicture,
  button,
  column,
  drawings,
  nameLabel,
  note,
  noteStrip,
  palette,
  panelDialog,
  row,
  spareHeight,
  USUAL_PANEL_HEIGHT,
} from '@loader/kit';
import { OutingSection } from '../../Script/prefab/battle/cat/OutingSection';
import { SendOffSection } from '../../Script/prefab/battle/cat/SendOffSection';
import { ShopCatDialog } from '../../Script/prefab/battle/cat/ShopCatDialog';
import { catStage } from './parts/catStage';
import { clueCard } from './parts/clueCard';
import { drinkPicker } from './parts/drinkPicker';

const WIDTH = 840;
const PICKER_HEIGHT = 864;
/**
 * The idle height is the picker's list plus 304 for the lines around it and the buttons.
 */
const HEIGHTS = { idle: PICKER_HEIGHT + 304, outing: 606, clue: 620 };
const BUTTON = { height: 96, size: 36 };

export default new Prefab('shopCatDialog', () => {
  const spare = spareHeight();
  const { root, dialog, panel } = panelDialog(ShopCatDialog, {
    name: 'shopCatDialog',
    title: '店猫奶盖 · 寻宝记',
    titleWidth: 540,
    width: WIDTH + 80,
    // With the picker, the highest of her pages.
    height: USUAL_PANEL_HEIGHT + spare,
    blankClose: true,
  });
  const content = column(panel, { name: 'Content', width: WIDTH, spacing: 20 });
  dialog.content = content;
  dialog.catStage = catStage(content);
  dialog.sendOff = sendOffSection(content, root, spare);
  dialog.outing = outingSection(content);

  const clue = section(content, 'clueSection', HEIGHTS.clue);
  // Measured from the section's upper edge: 620 / 2 - 250 = 60.
  dialog.clueCard = clueCard(clue.node, clue.top - 250);
  dialog.resetClueBtn = button(clue.buttons, { name: 'resetClueBtn', text: '换一条线索', width: 340, ...BUTTON });
  dialog.goCraftBtn = button(clue.buttons, {
    name: 'goCraftBtn',
    text: '去吧台试试',
    look: 'main',
    width: 340,
    ...BUTTON,
  });
  return root;
});

/** What stands below the stage; it ends in a row of buttons. */
function section(parent: GameNode, name: string, height: number) {
  const node = box(parent, { name, width: WIDTH, height, active: false });
  // This puts the row's lower edge on the section's lower edge: for a height of 606 the centre is
  // at -255, and 48 below it is -303.
  const buttons = row(node, { name: 'Buttons', y: (BUTTON.height - height) / 2, height: BUTTON.height, spacing: 16 });
  return { node, top: height / 2, buttons };
}

function sendOffSection(parent: GameNode, iconOwner: GameNode, spare: number): SendOffSection {
  // The section and the list below grow by the same spare, so the room for the other lines stays
  // 304.
  const { node, top, buttons } = section(parent, 'idleSection', HEIGHTS.idle + spare);
  const line = { size: 30, color: palette.ink, width: WIDTH, height: 44 };
  note(node, { text: '点选一杯已解锁饮品给奶盖闻闻，它会寻回未发现配方线索：', y: top - 18, ...line });
  const noDrinksText = '先去主吧台调配一杯饮品，再让奶盖闻香寻宝吧！';
  // The send button is 680 wide, while stroll and treat fill the whole width by themselves: 350 +
  // 474 + 16 = 840. All three would not fit in one row.
  return node.addComponent(SendOffSection, {
    picker: drinkPicker(node, { top: top - 54, listHeight: PICKER_HEIGHT + spare, iconOwner, noDrinksText }),
    selectedDrinkLabel: note(node, { name: 'selectedDrinkLabel', y: 130 - top, ...line }),
    sendBtn: button(buttons, { name: 'sendOutingBtn', text: '', look: 'main', width: 680, ...BUTTON, size: 38 }),
    strollBtn: button(buttons, { name: 'strollBtn', text: '', width: 350, ...BUTTON }),
    feedTreatBtn: advertButton(buttons, {
      name: 'feedTreatAdBtn',
      text: '喂小鱼干拿赏金(8分钟·广告)',
      width: 474,
      ...BUTTON,
    }),
  });
}

function outingSection(parent: GameNode): OutingSection {
  const { node, top, buttons } = section(parent, 'outingSection', HEIGHTS.outing);
  // Half the scene's height below the upper edge, so the picture begins flush with the section.
  const scene = { y: top - 170, width: WIDTH, height: 340 };
  const street = bundlePicture(node, { name: 'Street', ...drawings.bar('stage_cat_outing'), ...scene }).node;
  // The cat is placed relative to this node, so the path can be shifted over the street without
  // touching the cat's own position.
  const path = box(street, { name: 'Path', x: -20, y: -64 });
  const advice = '可以先回主吧台自由调配饮品，奶盖叼着爪印配方回来后会第一时间提醒你~';
  note(node, { text: advice, y: top - 460, size: 30, width: 680, height: 76 });
  return node.addComponent(OutingSection, {
    trottingCat: bundlePicture(path, { name: 'Cat', ...drawings.bar('cat_trotting'), width: 210, height: 210 }).node,
    infoLabel: nameLabel(street, { name: 'outingInfoLabel', y: 110, outline: palette.white }),
    timerLabel: noteStrip(node, { name: 'outingTimer', color: 'amber', y: top - 384, width: 500, size: 34 }),
    backBtn: button(buttons, { name: 'outingBackBtn', text: '先去调饮品', width: 300, ...BUTTON }),
    instantReturnBtn: advertButton(buttons, {
      name: 'instantReturnBtn',
      text: '摇猫薄荷 · 立即归来(广告)',
      width: 524,
      ...BUTTON,
    }),
  });
}
