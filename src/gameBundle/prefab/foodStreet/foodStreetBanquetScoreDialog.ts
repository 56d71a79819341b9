import { type GameNode, Mask, Prefab } from '@engine';
import {
  belowTopOf,
  box,
  bundlePicture,
  drawings,
  listRow,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  progressBar,
  row,
  title,
} from '@loader/kit';
import { MAX_DIMENSIONS } from '@loader/service/street/party/partyScore';
import { FoodStreetBanquetScoreDialog } from '../../Script/prefab/foodStreet/party/FoodStreetBanquetScoreDialog';
import { PartyRating } from '../../Script/prefab/foodStreet/party/PartyRating';
import { PartyScoreRow } from '../../Script/prefab/foodStreet/party/PartyScoreRow';
import { doubleClaimButton, normalClaimButton } from './parts/claimButtons';
import { confetti } from './parts/confetti';

const HEIGHT = 1300;
const WIDTH = 812;
const STAGE = { width: WIDTH, height: 450 };
const GRADE = { x: -206, y: -44 };
const ROW_PITCH = 82;
const SPARKLES = [
  { x: -352, y: 84, width: 48, height: 48, color: '#FFBE36' },
  { x: -44, y: 70, width: 36, height: 36 },
  { x: -344, y: -150, width: 32, height: 32 },
  { x: 346, y: 82, width: 44, height: 44, color: '#FF86AC' },
];

const fromTop = belowTopOf(HEIGHT);

export default new Prefab('foodStreetBanquetScoreDialog', () => {
  const { root, dialog, panel } = panelDialog(FoodStreetBanquetScoreDialog, {
    name: 'foodStreetBanquetScoreDialog',
    width: 900,
    height: HEIGHT,
    title: '派对评分',
    titleWidth: 420,
    blankHint: '点击空白处关闭',
  });
  const stage = picture(panel, 'note-amber', { name: 'stage', y: fromTop(290), ...STAGE, zIndex: 1 }).node;
  const items = box(panel, { name: 'scoreItems', y: fromTop(691), height: MAX_DIMENSIONS * ROW_PITCH });
  const rows = Array.from({ length: MAX_DIMENSIONS }, (_, index) => scoreRow(items, index));
  dialog.rating = rating(stage, rows);
  dialog.banquetNameLabel = title(stage, {
    name: 'banquetNameLabel',
    y: 164,
    size: 60,
    width: WIDTH - 60,
    height: 80,
    outline: palette.white,
  });
  dialog.bonusLabel = note(stage, {
    name: 'BanquetPhase1BonusLab',
    x: 160,
    y: -150,
    width: 460,
    height: 112,
    verticalAlign: 'top',
    color: palette.green,
  });

  dialog.rewardNode = box(panel, { name: 'reward', y: fromTop(906) });
  const fame = row(dialog.rewardNode, { name: 'fameRow', spacing: 16 });
  picture(fame, 'icon-fame', { width: 68, height: 68 });
  dialog.fameAmountLabel = title(fame, { name: 'fameAmountLabel', size: 56 });
  dialog.extraRewardLabel = note(dialog.rewardNode, {
    name: 'BanquetTicketBonusLab',
    y: -62,
    size: 31,
    width: WIDTH,
    height: 44,
    color: palette.amber,
  });

  dialog.claimedNode = row(panel, { name: 'claimed', y: fromTop(930), spacing: 14 });
  picture(dialog.claimedNode, 'icon-tick', { width: 56, height: 56 });
  title(dialog.claimedNode, { text: '已领取', size: 46, color: palette.green });

  dialog.doubleClaimButton = doubleClaimButton(panel, fromTop(1068));
  dialog.normalClaimButton = normalClaimButton(panel, { y: fromTop(1196), height: 100 });
  return root;
});

function rating(stage: GameNode, rows: PartyScoreRow[]): PartyRating {
  const light = box(stage, { name: 'light', width: STAGE.width - 12, height: STAGE.height - 12 });
  light.addComponent(Mask);
  const rays = picture(light, 'rays', { x: GRADE.x, y: GRADE.y + 24, width: 1400, height: 1400 }).node;
  for (const sparkle of SPARKLES) picture(stage, 'sparkle', sparkle);
  const scoreLabel = title(stage, { name: 'scoreLabel', x: 160, y: -14, size: 140, outline: palette.white });

  const behindRosette = confetti(stage, GRADE);
  const gradeNode = box(stage, { name: 'grade', ...GRADE });
  const rosette = { name: 'gradeBadge', ...drawings.street('grade_badge'), width: 240, height: 280 };
  const gradeBadge = bundlePicture(gradeNode, { ...rosette, color: palette.muted }).node;
  // Untinted, or the letter would vanish in its own colour.
  const disc = { name: 'gradeDisc', ...drawings.street('grade_disc'), y: 22, width: 164, height: 164 };
  const gradeLabel = title(bundlePicture(gradeNode, disc).node, {
    name: 'gradeLabel',
    size: 108,
    width: 132,
    height: 140,
  });
  return stage.addComponent(PartyRating, {
    gradeNode,
    gradeBadge,
    gradeLabel,
    scoreLabel,
    rows,
    rays,
    confetti: behindRosette,
  });
}

function scoreRow(parent: GameNode, index: number): PartyScoreRow {
  const { node } = listRow(parent, { name: `scoreItem${index + 1}`, width: WIDTH, height: 74 });
  return node.addComponent(PartyScoreRow, {
    titleLabel: nameLabel(node, { name: 'title', x: -378, y: 2, align: 'left', size: 32, width: 200, height: 44 }),
    progressBar: progressBar(node, { name: 'progress', x: 64, y: 2, width: 460 }),
    valueLabel: title(node, { name: 'value', x: 378, y: 2, align: 'right' }),
  });
}
