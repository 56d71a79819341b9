import { type HttpRequest, host } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppRuntime } from '../app/AppRuntime';
import { BuildSettings } from '../common/BuildSettings';
import { ConfigManager } from '../config/ConfigManager';
import { GameDataManager } from '../data/GameDataManager';
import { EventManager } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { type GiftClaimResult, TapGiftClient } from './TapGiftClient';

const CREDENTIAL = 'madeupfortests0123';
let game: HeadlessGame;
const request = vi.fn<(options: HttpRequest) => Promise<{ status: number; text: string }>>();

beforeEach(async () => {
  request.mockReset();
  game = startHeadless({ host: { http: { request } } });
  BuildSettings.GIFT_SERVER_BASE_URL = 'https://gift.example';
  ConfigManager.setGlobal(new ConfigManager([['currencies', [{ currency_id: 'soft_currency' }]]]));
  await GameDataManager.instance.initialize({ channelId: 'web', sdkId: 'amy' }, EventManager);
});
afterEach(() => {
  BuildSettings.GIFT_SERVER_BASE_URL = '';
  ConfigManager.setGlobal(null);
  AppRuntime.clear();
  game.dispose();
});

const claim = (client: TapGiftClient, code: string) =>
  new Promise<GiftClaimResult>((resolve) => client.claimGift(code, resolve));
const answers = (data: object) => request.mockResolvedValue({ status: 200, text: JSON.stringify(data) });

it('pays what the gift holds and the game knows, and shows it', async () => {
  const shown = vi.fn();
  EventManager.on(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED, shown, {});
  const items = [
    { currencyID: 'soft_currency', amount: 50.9 },
    { currencyID: 'soft_currency', amount: -5 },
    { currencyID: 'moon_dust', amount: 9 },
  ];
  answers({ code: 0, data: { items } });
  expect(await claim(new TapGiftClient('amy', 'KXGIF', CREDENTIAL), ' HELLO ')).toMatchObject({ ok: true });
  expect(JSON.parse(request.mock.calls[0]![0].body!)).toMatchObject({
    sdkID: 'amy',
    productCode: 'KXGIF',
    code: 'HELLO',
  });
  expect(GameDataManager.instance.getCurrency('soft_currency')).toBe(50);
  expect(shown.mock.calls[0]![0].data.items).toEqual([{ id: 'soft_currency', type: 'currency', count: 50 }]);
});

it('pays nothing that cannot be stored', async () => {
  answers({ code: 0, data: { items: [{ currencyID: 'soft_currency', amount: 50 }] } });
  vi.spyOn(host.storage!, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError');
  });
  const result = await claim(new TapGiftClient('amy', 'KXGIF', CREDENTIAL), 'HELLO');
  expect([result, GameDataManager.instance.getCurrency('soft_currency')]).toEqual([
    { ok: false, message: '保存失败，请稍后再试' },
    0,
  ]);
});

it('pays nothing for a refused, an empty and an unsendable code', async () => {
  answers({ code: 7, message: 'used' });
  const client = new TapGiftClient('amy', 'KXGIF', CREDENTIAL);
  for (const result of [
    await claim(client, 'USED'),
    await claim(client, ' '),
    await claim(new TapGiftClient('amy', 'KXGIF', ''), 'HELLO'),
  ]) {
    expect(result).toMatchObject({ ok: false, message: expect.stringMatching(/./) });
  }
  expect(request).toHaveBeenCalledTimes(1);
  expect(GameDataManager.instance.getCurrency('soft_currency')).toBe(0);
});
