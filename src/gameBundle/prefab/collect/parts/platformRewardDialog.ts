/*
 * Builds the common body of the reward dialogs; the caller supplies the dialog class, texts and
 * picture. Everything is stacked in one column, and the panel takes its height from that column at
 * the very end. Closing is wired here, while the confirm button is handed to the dialog.
 */
import type { GameNode } from '@engine';
import {
  BundlePicture,
  box,
  bundlePicture,
  button,
  column,
  componentOf,
  fitPanel,
  label,
  palette,
  panelDialog,
  picture,
  row,
  tile,
  title,
} from '@loader/kit';
import { COLLECT_REWARD_AMOUNT } from '@loader/model/RewardClaimTypes';
import type { PlatformRewardDialog } from '../../../Script/prefab/collect/PlatformRewardDialog';

const WIDTH = 720;
const HEADING_WIDTH = 190;
const LINE_HEIGHT = 48;
const PANEL_TOP = 72;
const PANEL_BOTTOM = 52;

interface PlatformRewardOptions {
  name: string;
  title: string;
  /** The path of a picture that shows what to do. */
  picture: string;
  /**
   * Left out, the picture's component gets an empty string.
   */
  pictureFailureLog?: string;
  /** The lines beside each heading. */
  explanations: Readonly<Record<string, readonly string[]>>;
}

/** A picture, what the player is asked to do, and the reward for it. */
export function platformRewardDialog(type: new () => PlatformRewardDialog, options: PlatformRewardOptions): GameNode {
  // The height of 0 is only a start, since the content's height depends on the number of lines;
  // fitPanel settles it below.
  const { root, dialog, panel } = panelDialog(type, { ...options, width: WIDTH + 88, height: 0, blankClose: true });
  const content = column(panel, { name: 'describeNode', width: WIDTH, spacing: 24 });
  const icon = bundlePicture(content, { name: 'icon', path: options.picture, width: WIDTH, height: 320 });
  componentOf(icon.node, BundlePicture).failureLog = options.pictureFailureLog ?? '';
  // The sections appear in the order in which the caller wrote the headings.
  for (const [heading, lines] of Object.entries(options.explanations)) {
    const height = lines.length * LINE_HEIGHT;
    // Raises the heading to the first line of its text: two lines are 96 high, so it goes up by
    // 24, and with one line it stays at 0.
    const node = section(content, heading, height, (height - LINE_HEIGHT) / 2);
    // The text starts at 190 - 360 = -170 and takes the remaining 530.
    const place = { x: HEADING_WIDTH - WIDTH / 2, width: WIDTH - HEADING_WIDTH, height, lineHeight: LINE_HEIGHT };
    label(node, { text: lines.join('\n'), align: 'left', ...place });
  }
  reward(section(content, '领取奖励：', 124));
  const buttons = row(content, { name: 'Buttons', height: 116, spacing: 40 });
  const size = { width: 300, height: 104 };
  button(buttons, { name: 'cancelBtn', text: '关闭', ...size }).registerClickCallback(() => dialog.closeDialog());
  dialog.sureBtn = button(buttons, { name: 'sureBtn', text: '确定', look: 'main', ...size });
  // This must come after the last child is added, or the panel would be measured without it.
  fitPanel(panel, content, PANEL_TOP, PANEL_BOTTOM);
  return root;
}

function section(content: GameNode, heading: string, height: number, headingY = 0): GameNode {
  const node = box(content, { name: 'Section', width: WIDTH, height });
  title(node, { text: heading, x: -WIDTH / 2, y: headingY, align: 'left', size: 36, color: palette.pink });
  return node;
}

function reward(section: GameNode): void {
  const { node } = tile(section, { name: 'rewardNode', x: HEADING_WIDTH + 62 - WIDTH / 2, color: '#FFF0CC' });
  picture(node, 'icon-coin', { name: 'rewardIcon', y: 2, width: 88, height: 88 });
  title(node, { name: 'rewardCount', text: `x${COLLECT_REWARD_AMOUNT}`, x: 84, align: 'left', size: 52 });
}
