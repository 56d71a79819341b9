/*
 * Builds one row of the task list and passes its parts to the TaskItem component. Text and
 * progress stand on the left, rewards and the action on the right. The row keeps a hidden reward
 * template beside its content, and the column awardNode starts empty.
 */
import { type GameNode, Prefab } from '@engine';
import {
  box,
  button,
  column,
  emptyPicture,
  listItem,
  nameLabel,
  note,
  palette,
  picture,
  progressBar,
  richText,
  rowGround,
  title,
} from '@loader/kit';
import { TASK_ROW_HEIGHT, TaskItem } from '../../Script/prefab/task/TaskItem';

export const ROW_WIDTH = 936;
/**
 * Left edge of all text, counted from the row's centre: 32 - 468 = -436. With TEXT_WIDTH the
 * details end at 174, short of the button's left edge at 330 - 108 = 222.
 */
const LEFT = 32 - ROW_WIDTH / 2;
const TEXT_WIDTH = 610;
const BAR_WIDTH = 470;
/** Rewards stand above the button. */
const ACTION = { x: 330, y: -54, width: 216, height: 96 };
/**
 * Centred on the same x as the button, a reward reaches from 208 to 452, which still lies within
 * the row's right edge at 468.
 */
const REWARD = { width: 244, height: 52 };

export default new Prefab('taskItem', () => {
  const { root, content } = listItem('taskItem', ROW_WIDTH, TASK_ROW_HEIGHT);
  rowGround(root);
  root.addComponent(TaskItem, {
    content,
    titleLab: nameLabel(content, { name: 'titleLab', x: LEFT, y: 84, size: 40, align: 'left' }),
    trackedMark: picture(content, 'icon-goal', { name: 'trackedMark', y: 84, width: 44, height: 44 }).node,
    detailLab: richText(content, { name: 'detailLab', x: LEFT, y: 4, width: TEXT_WIDTH, align: 'left' }),
    progressBar: progressBar(content, { name: 'progressBar', x: LEFT + BAR_WIDTH / 2, y: -80, width: BAR_WIDTH }),
    progressLab: title(content, { name: 'progressLab', x: LEFT + BAR_WIDTH + 18, y: -80, size: 34, align: 'left' }),
    awardNode: column(content, { name: 'awardNode', x: ACTION.x, y: 74 }),
    awardItemTemplate: reward(root),
    claimBtn: button(content, { name: 'claimBtn', text: '领取', look: 'main', ...ACTION }),
    trackBtn: button(content, { name: 'trackBtn', text: '追踪', ...ACTION }),
    stateLab: note(content, { name: 'stateLab', x: ACTION.x, y: ACTION.y, size: 34 }),
  });
  return root;
});

/**
 * Makes the inactive reward template. Its icon spans -114 to -62 and its label -56 to 122, which
 * is exactly the right edge of the box.
 */
function reward(root: GameNode): GameNode {
  const node = box(root, { name: 'awardItemTemplate', ...REWARD, active: false });
  emptyPicture(node, { name: 'icon', x: 34 - REWARD.width / 2, width: 52, height: 52 });
  note(node, {
    name: 'label',
    x: 66 - REWARD.width / 2,
    size: 32,
    color: palette.amber,
    align: 'left',
    width: 178,
    height: 44,
  });
  // Hangs below the box, whose lower edge is at -26, so a reward with a bonus needs more room than
  // REWARD.height.
  note(node, { name: 'bonusLabel', x: 24, y: -40, color: palette.green, width: 200, height: 36 });
  return node;
}
