/*
 * Fills the shared reward dialog for entering the game from the sidebar, with two headings of
 * instructions and its own log text for a failed picture.
 */
import { Prefab } from '@engine';
import { CollectDialog } from '../../Script/prefab/collect/CollectDialog';
import { platformRewardDialog } from './parts/platformRewardDialog';

export default new Prefab('collectDialog', () =>
  platformRewardDialog(CollectDialog, {
    name: 'collectDialog',
    title: '侧边栏有礼',
    picture: 'ui/mainUI/tiktok',
    pictureFailureLog: '[CollectDialog] 说明图片加载失败：tiktok',
    explanations: {
      '任务条件：': ['从抖音侧边栏进入游戏'],
      '操作步骤：': ['1.点击抖音左上角的菜单按钮', '2.在侧边栏里点击本游戏进入'],
    },
  }),
);
