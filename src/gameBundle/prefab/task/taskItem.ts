import { Prefab } from '@engine';
import {
  button,
  emptyPicture,
  label,
  listItem,
  palette,
  picture,
  progressBar,
  richText,
  rowGround,
  tile,
  title,
} from '@loader/kit';
import { TaskItem } from '../../Script/prefab/task/TaskItem';

export const ROW_WIDTH = 892;
const ROW_HEIGHT = 204;
const LEFT = 34 - ROW_WIDTH / 2;
const TEXT_WIDTH = 512;
const ACTION_X = 346;

export default new Prefab('taskItem', () => {
  const { root, content } = listItem('taskItem', ROW_WIDTH, ROW_HEIGHT);
  rowGround(root);
  const award = tile(content, { name: 'awardNode', x: 192, y: 2, width: 116, height: 136 }).node;
  root.addComponent(TaskItem, {
    content,
    titleLab: title(content, { name: 'titleLab', x: LEFT, y: 66, size: 33, align: 'left' }),
    trackedMark: picture(content, 'icon-goal', { name: 'trackedMark', y: 66, width: 40, height: 40 }).node,
    detailLab: richText(content, {
      name: 'detailLab',
      x: LEFT,
      y: 0,
      width: TEXT_WIDTH,
      size: 25,
      lineHeight: 32,
      color: palette.muted,
      align: 'left',
    }),
    progressBar: progressBar(content, { name: 'progressBar', x: LEFT + 220, y: -68, width: 440, height: 26 }),
    progressLab: title(content, { name: 'progressLab', x: LEFT + 460, y: -68, size: 27, align: 'left' }),
    awardNode: award,
    awardIcon: emptyPicture(award, { name: 'icon', y: 20, width: 72, height: 72 }).node,
    awardCountLab: title(award, { name: 'countLab', y: -42, size: 28, width: 104, height: 40 }),
    claimBtn: button(content, { name: 'claimBtn', text: '领取', look: 'main', x: ACTION_X, width: 164, height: 92 }),
    trackBtn: button(content, { name: 'trackBtn', text: '追踪', x: ACTION_X, width: 164, height: 92, size: 32 }),
    stateLab: label(content, { name: 'stateLab', x: ACTION_X, size: 28, bold: true }),
  });
  return root;
});
