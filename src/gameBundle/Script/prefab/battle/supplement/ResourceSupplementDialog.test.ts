import { installHost } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { AdRewardRuleRow } from '@loader/config/ConfigTypes';
import { type FixtureOptions, refuseSave } from '@loader/service/testing/FixtureWorld';
import type { FixtureTables } from '@loader/service/testing/fixtureTables';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { openDialog } from '../../commPre/openDialog';
import { DrawerPlayer } from '../drawer/testing/DrawerPlayer';
import type { ResourceSupplementDialog } from './ResourceSupplementDialog';

const advert = (changes: Partial<AdRewardRuleRow>): Partial<AdRewardRuleRow> => ({
  enabled: 1,
  reward_action_type: 'currency_grant',
  reward_id: '',
  placement_id: 'rewarded',
  daily_limit: 0,
  cooldown_seconds: 0,
  unlock_condition: '',
  ...changes,
});
const tables: FixtureTables = {
  reward_tables: [{ reward_id: 'card', soft_currency: 0, hint_ticket: 1, energy: 0, display_text: '得到配方卡 x1。' }],
  ad_reward_rules: [
    advert({ ad_reward_id: 'ad_hint_ticket_shortage', reward_id: 'card', reward_name: '看广告领配方卡' }),
    advert({
      ad_reward_id: 'ad_coins',
      reward_currency_id: 'soft_currency',
      reward_amount: 195,
      reward_name: '金币补充广告',
      daily_limit: 2,
    }),
  ],
  currency_purchase_rules: [
    {
      purchase_id: 'buy_card',
      purchase_name: '金币购买配方卡',
      enabled: 1,
      cost_currency_id: 'soft_currency',
      cost_amount: 390,
      target_currency_id: 'hint_ticket',
      target_amount: 1,
      daily_limit: 0,
      cooldown_seconds: 0,
      unlock_condition: '',
      display_text: '花费金币 x390 购买配方卡 x1',
    },
  ],
};

let player: DrawerPlayer;
/** Ends the advert or the share that plays. */
let end: (success: boolean) => void;

async function start(options: FixtureOptions = {}): Promise<void> {
  player = await DrawerPlayer.start({ ...options, tables });
  const watchAd = (_placement: string, onEnd: (isWatched: boolean) => void) => {
    end = onEnd;
  };
  const share = (onEnd: (isShared: boolean) => void) => {
    end = onEnd;
  };
  Object.assign(PlatformManager.instance.platform, { watchAd, share });
}

beforeEach(() => {
  end = () => {
    throw new Error('nothing plays');
  };
});
afterEach(() => player.leave());

const text = () => player.game.textOf('resourceSupplementDialog');
const reward = () => player.readsDialog('getItemDialog');

const offer = (index: number) =>
  player.tap(player.game.find('optionListNode').children[index]!.getChildByName('actionBtn')!);

async function finish(success: boolean): Promise<void> {
  end(success);
  await player.game.run(0.6);
}

describe('an advert', () => {
  it('pays the amount on its row as often as the day allows', async () => {
    await start();
    await player.tap('CoinItem');
    expect(text()).toBe(
      '金币 当前拥有：0 金币补充广告 +180 观看广告获得金币 x180\n（随图鉴与饮品街成长） 今日购买:0/2 免费',
    );
    await offer(0);
    await finish(true);
    expect([player.balances, reward()]).toEqual([[180, 3], expect.stringContaining('x180')]);
    await player.tapBesidePanel();
    await offer(0);
    await finish(true);
    await player.tapBesidePanel();
    expect(text()).toContain('当前拥有：360');
    expect(text()).toContain('今日购买:2/2');
    await offer(0);
    expect(player.balances).toEqual([360, 3]);
    await player.stayForADay();
    expect(text()).toContain('今日购买:0/2');
  });

  it('pays nothing when it breaks off, cannot be saved or outlives the dialog', async () => {
    await start();
    await player.tap('CoinItem');
    await offer(0);
    await finish(false);
    expect(player.news()).toContain('广告暂未加载成功，请稍后再试');
    vi.spyOn(player.world.data, 'savePlayerState').mockImplementationOnce(refuseSave);
    await offer(0);
    await finish(true);
    expect(text()).toContain('今日购买:0/2');
    await offer(0);
    await player.tap('closeBtn');
    await finish(true);
    expect([player.balances, reward()]).toEqual([[0, 3], null]);
  });

  it('pays what was tapped, whatever the dialog shows at its end', async () => {
    await start();
    await player.tap('HintTicketItem');
    await offer(0);
    await offer(1);
    expect(text()).toContain('金币 当前拥有：0');
    await finish(true);
    expect([player.balances, reward()]).toEqual([[0, 4], expect.stringContaining('配方卡')]);
  });

  it('is listed also where the channel has none, and pays nothing there', async () => {
    await start();
    Object.assign(PlatformManager.instance.platform, { watchAd: undefined });
    await player.tap('CoinItem');
    await player.tap('actionBtn');
    expect(text()).toContain('当前拥有：0 金币补充广告');
  });
});

it('a share takes the place of the card advert in the mini game, and then waits half an hour', async () => {
  await start();
  installHost({ system: { platform: 'bytedance-mini-game', os: 'Android', isNative: false, isBrowser: false } });
  await player.tap('HintTicketItem');
  await offer(0);
  await finish(false);
  expect(player.balances).toEqual([0, 3]);
  await offer(0);
  await finish(true);
  expect(player.balances).toEqual([0, 4]);
  await player.tapBesidePanel();
  expect(text()).toContain('30:00');
  await offer(0);
  player.game.step(1800);
  await player.game.run(1);
  expect(text()).not.toMatch(/\d\d:\d\d/);
  await offer(0);
  await finish(true);
  expect(player.balances).toEqual([0, 5]);
});

describe('an exchange', () => {
  it('takes the price on its button', async () => {
    await start({ currencies: { soft_currency: 400 } });
    await player.tap('HintTicketItem');
    expect(text()).toContain('金币购买配方卡 花费金币 x390 购买配方卡 x1 390');
    await offer(1);
    expect([player.balances, reward()]).toEqual([[10, 4], expect.stringContaining('配方卡')]);
    expect(text()).toContain('当前拥有：4');
  });

  it('leads to coins when they are short', async () => {
    await start({ currencies: { soft_currency: 389 } });
    await player.tap('HintTicketItem');
    await offer(1);
    expect(text()).toContain('金币 当前拥有：389 金币补充广告');
    expect(player.balances).toEqual([389, 3]);
  });

  it('gives the coins back when it cannot be saved', async () => {
    await start({ currencies: { soft_currency: 400 } });
    await player.tap('HintTicketItem');
    vi.spyOn(player.world.data, 'savePlayerState').mockImplementationOnce(refuseSave);
    await offer(1);
    expect(player.news()).toContain('购买失败，请稍后再试');
    expect([player.balances, reward()]).toEqual([[400, 3], null]);
    expect(player.game.textOf('TopStatusLayer')).toBe('400 3');
  });
});

it('a currency that the game does not have leaves no dialog behind', async () => {
  await start();
  const show = (dialog: ResourceSupplementDialog) => dialog.showForCurrency('gems');
  await openDialog('prefab/battle/resourceSupplementDialog', player.board.node, show);
  await player.game.run(0.1);
  expect(player.news()).toContain('不支持的资源类型');
  expect(player.game.query('resourceSupplementDialog')).toBeNull();
});

it('says so when the tables offer nothing that can be used', async () => {
  await start();
  const show = (enter: (dialog: ResourceSupplementDialog) => void) =>
    openDialog('prefab/battle/resourceSupplementDialog', player.game.scene, enter);
  await show((dialog) => dialog.showForAdReward('ad_encounter_daily_limit_plus_one'));
  expect(text()).toBe('奇遇次数补充 广告奖励配置暂不可用');
  vi.spyOn(player.world.config.gameplayConfigRepo, 'getEnabledAdRewardRules').mockImplementation(() => {
    throw new Error('no table');
  });
  await show((dialog) => dialog.showForCurrency('hint_ticket'));
  expect(text()).toMatch(/^资源补充 当前拥有：\d+ 资源配置暂不可用$/);
});
