import { Prefab } from '@engine';
import {
  advertButton,
  bundlePicture,
  button,
  drawings,
  emptyPicture,
  label,
  listRow,
  nameLabel,
  noteStrip,
  palette,
  panelDialog,
  picture,
  row,
  title,
} from '@loader/kit';
import { DailyFortuneDialog, FORTUNE_BUTTON_X } from '../../Script/prefab/battle/fortune/DailyFortuneDialog';

const HEIGHT = 1240;
const CONTENT_WIDTH = 820;
const STAGE = { y: 352, width: 840, height: 400 };
const DRINK_SIZE = 204;
const BUTTON = { y: -530, width: 356, height: 100, size: 40 };

export default new Prefab('dailyFortuneDialog', () => {
  const { root, dialog, panel } = panelDialog(DailyFortuneDialog, {
    name: 'dailyFortuneDialog',
    title: '今日饮品签',
    width: 920,
    height: HEIGHT,
    blankClose: true,
  });
  const stage = bundlePicture(panel, { name: 'Stage', ...drawings.bar('stage_fortune'), ...STAGE }).node;
  dialog.subtitleLabel = title(stage, { name: 'Subtitle', y: 166, size: 34, color: '#7A4630' });
  const ribbon = { name: 'Ribbon', y: 108, width: 720, height: 64, color: '#E23E63' };
  dialog.badgeLabel = title(bundlePicture(stage, { ...ribbon, ...drawings.stationery('heading_strip') }).node, {
    name: 'Badge',
    size: 36,
    color: palette.cream,
    width: 660,
    height: 56,
  });
  picture(stage, 'pedestal', { y: -154, width: 250, height: 72 });
  dialog.iconSpriteNode = emptyPicture(stage, { name: 'Icon', y: -46, width: DRINK_SIZE, height: DRINK_SIZE }).node;

  const line = { width: CONTENT_WIDTH, height: 72 };
  dialog.drinkNameLabel = nameLabel(panel, { name: 'DrinkName', y: 104, size: 56, ...line });
  dialog.descLabel = label(panel, { name: 'Description', y: 22, size: 30, color: palette.muted, ...line, height: 84 });

  const paper = bundlePicture(panel, {
    name: 'Paper',
    ...drawings.stationery('note_paper'),
    y: -84,
    width: CONTENT_WIDTH,
    height: 112,
  }).node;
  bundlePicture(paper, {
    name: 'Tape',
    ...drawings.stationery('tape'),
    x: -380,
    y: 48,
    angle: 24,
    width: 88,
    height: 32,
  });
  dialog.poemLabel = title(paper, { name: 'Poem', size: 31, width: CONTENT_WIDTH - 40, height: 50 });

  const recipe = listRow(panel, { name: 'RecipeBox', y: -262, width: CONTENT_WIDTH, height: 204 }).node;
  dialog.inputRow = row(recipe, { name: 'Inputs', y: 32, height: 112, spacing: 16 });
  dialog.recipeHintLabel = label(recipe, { name: 'RecipeHint', y: -58, width: CONTENT_WIDTH - 40, height: 48 });
  dialog.statusLabel = noteStrip(panel, { name: 'Status', y: -416, width: CONTENT_WIDTH });

  const left = { ...BUTTON, x: -FORTUNE_BUTTON_X };
  dialog.rerollButton = button(panel, { name: 'RerollBtn', text: '', ...left });
  dialog.adRerollButton = advertButton(panel, { name: 'AdRerollBtn', text: '', ...left });
  dialog.quickFillButton = button(panel, { name: 'QuickFillBtn', text: '照单填槽', look: 'main', ...left });
  dialog.claimButton = button(panel, { name: 'ClaimBtn', text: '', ...BUTTON });
  return root;
});
