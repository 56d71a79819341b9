import { type GameNode, Widget } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  bundlePicture,
  button,
  buttonLabel,
  drawings,
  type EntranceColor,
  picture,
  progressBar,
  redDot,
  title,
} from '@loader/kit';
import { StreetPills } from '../../../Script/prefab/foodStreet/scene/atmosphere/StreetPills';
import { StreetActionBar } from '../../../Script/prefab/foodStreet/scene/StreetActionBar';

/** Heights count from the lower edge of the screen, x from its middle. */
const ACTIONS = { firstX: 96, pitch: 123, y: 122, size: 114 };
const PILLS = { left: -524, gap: 10, narrow: 164, wide: 378 };
/** The lower row has room for two lines. */
const PILL_ROWS = { upper: { y: 162, height: 72 }, lower: { y: 74, height: 92 } };
const EMPTY_FOOT = 28;
const SHADE_HEIGHT = 220;

/** A node that stays in the middle of the panel's lower edge, above the phone's own bar. */
function atLowerEdge(panel: GameNode, name: string): GameNode {
  const node = box(panel, { name });
  node.addComponent(Widget, { bottom: 0, emptyFoot: EMPTY_FOOT });
  return node;
}

export function actionBar(panel: GameNode, foodStreetRoot: GameNode): { bar: StreetActionBar; backButton: BaseButton } {
  const shade = { ...drawings.street('dock_shade'), width: 1080, height: SHADE_HEIGHT, anchorY: 0 };
  bundlePicture(panel, { name: 'shade', ...shade }).node.addComponent(Widget, { bottom: 0 });
  const node = atLowerEdge(panel, 'btnNode');
  const backButton = action(node, 0, { name: 'backBtn', text: '吧 台', color: 'pink', icon: 'action_bar' });
  const incomeButton = action(node, 1, { name: 'incomeBtn', text: '经营收益', color: 'amber' });
  picture(incomeButton.node, 'icon-fame', { name: 'icon', y: 20, width: 64, height: 64 });
  const bar = node.addComponent(StreetActionBar, {
    foodStreetRoot,
    incomeButton,
    incomeProgressBar: progressBar(incomeButton.node, {
      name: 'progress',
      y: -20,
      width: 92,
      height: 20,
      color: 'green',
      calm: true,
    }),
    incomeRedPointNode: redDot(incomeButton.node, { x: 46, y: 52 }).node,
    banquetButton: action(node, 2, { name: 'banquetBtn', text: '今日派对', color: 'purple', icon: 'action_party' }),
    blackboardButton: action(node, 3, {
      name: 'blackboardBtn',
      text: '主推黑板',
      color: 'green',
      icon: 'action_blackboard',
    }),
  });
  return { bar, backButton };
}

interface ActionOptions {
  name: string;
  text: string;
  color: EntranceColor;
  icon?: string;
}

function action(parent: GameNode, index: number, { name, text, color, icon }: ActionOptions): BaseButton {
  const { firstX, pitch, y, size } = ACTIONS;
  const node = box(parent, { name, x: firstX + pitch * index, y, width: pitch, height: 168 });
  picture(node, `entrance-${color}`, { name: 'Background', width: size, height: size });
  if (icon) bundlePicture(node, { name: 'icon', ...drawings.street(icon), y: 8, width: 78, height: 78 });
  const plate = picture(node, 'caption-plate', { name: 'Plate', y: -58, width: 121, height: 44 });
  title(plate.node, { text, y: 1, size: 27, width: 113, height: 40 });
  return node.addComponent(BaseButton);
}

export function pills(panel: GameNode): StreetPills {
  const { left, gap, narrow, wide } = PILLS;
  const { upper, lower } = PILL_ROWS;
  const node = atLowerEdge(panel, 'pillNode');
  const first = { x: left + narrow / 2, width: narrow };
  const second = { x: left + narrow + gap + wide / 2, width: wide };
  const pill = (name: string, column: typeof first, line: typeof upper, size = 28) => {
    const pillButton = button(node, { name, text: '', size, ...column, ...line });
    // At this size the round letters clot: 名 would read 号.
    Object.assign(buttonLabel(pillButton), { font: 'body', bold: true, lineHeight: size + 4, wrap: false });
    return pillButton;
  };
  return node.addComponent(StreetPills, {
    modeButton: pill('AtmosphereModeButton', first, lower),
    perkButton: pill('FoodStreetPerkBannerButton', second, lower, 26),
    ambientButton: pill('AmbientSoundButton', first, upper),
    comboButton: pill('StreetComboButton', second, upper),
  });
}
