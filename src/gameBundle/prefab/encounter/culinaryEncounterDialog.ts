import { type GameNode, Prefab } from '@engine';
import {
  advertButton,
  box,
  bundlePicture,
  button,
  card,
  drawings,
  emptyPicture,
  label,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  qualityTag,
  tile,
  title,
} from '@loader/kit';
import { CulinaryEncounterDialog } from '../../Script/prefab/encounter/CulinaryEncounterDialog';
import { EncounterCard } from '../../Script/prefab/encounter/EncounterCard';

const WIDTH = 920;
const HEIGHT = 1480;
const CONTENT_WIDTH = 840;
const SCENE = { y: 497, width: CONTENT_WIDTH, height: 357 };
const STORY = { y: 226, width: CONTENT_WIDTH, height: 172 };
const CARD = { y: -186, width: 270, height: 500 };
const CARD_PITCH = 285;
const PREMIUM = { y: -577, width: CONTENT_WIDTH, height: 246 };
const PREMIUM_GOLD = '#FFE7A3';
const ON_GOLD = '#8F4E10';

export default new Prefab('culinaryEncounterDialog', () => {
  const { root, dialog, panel, titleLabel } = panelDialog(CulinaryEncounterDialog, {
    name: 'culinaryEncounterDialog',
    title: '',
    titleWidth: 420,
    width: WIDTH,
    height: HEIGHT,
    y: 20,
    blankHint: '点击空白处关闭',
  });
  dialog.titleLabel = titleLabel!;
  scene(panel, dialog);
  const paper = bundlePicture(panel, { name: 'story', ...drawings.stationery('note_paper'), ...STORY }).node;
  dialog.storyLabel = label(paper, { name: 'storyLabel', y: 2, lineHeight: 44, width: 768, height: 136 });
  title(panel, { name: 'resultLabel', text: '— 选一样带走 —', y: 102, size: 34, color: palette.muted });
  dialog.cards = [1, 2, 3].map((number) => freeCard(panel, number));
  premiumCard(panel, dialog);
  return root;
});

function scene(panel: GameNode, dialog: CulinaryEncounterDialog): void {
  const frame = box(panel, { name: 'scene', ...SCENE });
  const { width, height } = SCENE;
  dialog.illustrationSprite = emptyPicture(frame, { name: 'illustration', width, height });
  dialog.gradeEffect = qualityTag(frame, 2, { name: 'gradeEffect', x: -322, y: 128, width: 168, height: 62 }).node;
  const plate = picture(frame, 'night-plate', { name: 'todayCount', x: 286, y: 132, width: 244, height: 54 }).node;
  dialog.todayCountLabel = note(plate, { name: 'todayCountLabel', color: palette.white, width: 216, height: 44 });
}

function freeCard(panel: GameNode, number: number): EncounterCard {
  const ground = card(panel, { name: `option${number}`, x: (number - 2) * CARD_PITCH, ...CARD });
  const { node } = ground;
  picture(node, 'rays', { y: 74, width: 264, height: 264 });
  return node.addComponent(EncounterCard, {
    ground,
    titleLabel: title(node, { name: 'titleLabel', y: 204, size: 36, width: 240, height: 48 }),
    icon: emptyPicture(node, { name: 'icon', y: 74, width: 184, height: 184 }),
    badge: emptyPicture(node, { name: 'badge', x: -92, y: 142, width: 62, height: 62 }),
    descLabel: nameLabel(node, { name: 'descLabel', y: -76, size: 32, lineHeight: 42, width: 246, height: 88 }),
    button: button(node, { name: `optionBtn${number}`, text: '领取', look: 'highlight', y: -182, width: 222 }),
  });
}

function premiumCard(panel: GameNode, dialog: CulinaryEncounterDialog): void {
  const { node } = tile(panel, { name: 'premiumNode', color: PREMIUM_GOLD, ...PREMIUM });
  const text = { x: -228, align: 'left', width: 410 } as const;
  picture(node, 'rays', { x: -322, width: 200, height: 200 });
  dialog.premiumIconSprite = emptyPicture(node, { name: 'premiumIcon', x: -322, width: 144, height: 144 });
  dialog.premiumTitleLabel = title(node, { name: 'premiumTitle', ...text, y: 76, height: 50 });
  dialog.premiumDescLabel = label(node, { name: 'premiumDesc', ...text, y: 2, lineHeight: 40, height: 84 });
  dialog.premiumHintLabel = note(node, { name: 'premiumHint', ...text, y: -74, color: ON_GOLD, height: 40 });
  dialog.premiumButton = advertButton(node, { name: 'premiumBtn', text: '领取', x: 298, width: 208, height: 100 });
}
