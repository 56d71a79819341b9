/*
 * Fills the shared reward dialog for allowing reminders, with one heading and two numbered lines
 * on what to do.
 */
import { Prefab } from '@engine';
import { SubscribeDialog } from '../../Script/prefab/collect/SubscribeDialog';
import { platformRewardDialog } from './parts/platformRewardDialog';

export default new Prefab('subscribeDialog', () =>
  platformRewardDialog(SubscribeDialog, {
    name: 'subscribeDialog',
    title: '订阅有礼',
    picture: 'ui/bar/phone_reminder',
    explanations: { '任务条件：': ['1.授权允许推荐页游戏进程提醒', '2.完成授权即可领取奖励'] },
  }),
);
