/*
 * Fills the shared reward dialog for adding the game to the home screen, with one heading and one
 * line.
 */
import { Prefab } from '@engine';
import { DeskTopDialog } from '../../Script/prefab/collect/DeskTopDialog';
import { platformRewardDialog } from './parts/platformRewardDialog';

export default new Prefab('deskTopDialog', () =>
  platformRewardDialog(DeskTopDialog, {
    name: 'deskTopDialog',
    title: '添加桌面',
    picture: 'ui/bar/phone_desktop',
    explanations: { '任务条件：': ['添加游戏到手机桌面'] },
  }),
);
