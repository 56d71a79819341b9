/*
 * Runs the street in a headless game and checks what a player would see of the hour, the weather,
 * the shops' lights and the pills. The street tests open it through `visitStreet`, tap or move the
 * device's clock, step frames and then read nodes by name; the last test calls `describePerks`
 * directly. `game` is shared so that `afterEach` can dispose of it, and the atmosphere mode goes
 * back to auto there, so that no test starts in a period chosen by another.
 */
import { Sprite } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { HOUR_MS } from '@loader/common/timeUnits';
import { componentOf } from '@loader/kit';
import { setAtmosphereMode } from '@loader/service/ambience/AtmosphereTimePeriod';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE, MILK_TEA, MOCHA } from '@loader/service/street/testing/streetTables';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, expect, it } from 'vitest';
import { visitStreet } from '../../testing/visitStreet';
import { describePerks } from './pillTexts';

/**
 * At 21 o'clock local time. Two tests rely on this moment giving both night and drizzle.
 */
const drizzlingNight = new Date(2025, 5, 16, 21).getTime();

let game: HeadlessGame;

afterEach(() => {
  setAtmosphereMode('auto');
  AppRuntime.clear();
  // `game` is still unset when the `describePerks` cases run alone, as they make none.
  game?.dispose();
});

const shownLayers = () =>
  ['MorningSunbeams', 'NightSky', 'StreetLampGlows', 'OpenedShopGlows', 'StreetRainLayer'].filter(
    (name) => game.find(name).active,
  );

it('goes through the times of day with its pill, and fetches the lights only for the evening', async () => {
  ({ game } = await visitStreet({ [CAFE]: {} }));
  const seen = [];
  // Each look is taken before its tap, so the first row is the auto mode and the other four are
  // the fixed periods. What the fifth tap leads to isn't checked.
  for (let taps = 0; taps < 5; taps++) {
    const tint = componentOf(game.find('PeriodTintOverlay'), Sprite).spriteFrame?.pixels?.rgba;
    const hasLights = game.loads.includes('gameBundle/ui/foodStreet/street_lights');
    // The first four bytes are the colour and alpha of the overlay's first pixel. Noon has no
    // overlay pixels to read, hence `undefined`.
    seen.push([game.textOf('AtmosphereModeButton'), tint && [...tint.slice(0, 4)], shownLayers(), hasLights]);
    game.tap('AtmosphereModeButton');
    await game.run(0.6);
  }
  expect(seen).toEqual([
    ['自动·午', undefined, [], false],
    ['清晨', [255, 240, 198, 36], ['MorningSunbeams'], false],
    ['午间', undefined, [], false],
    ['黄昏', [255, 146, 114, 72], ['StreetLampGlows', 'OpenedShopGlows'], true],
    ['微醺夜', [22, 24, 68, 128], ['NightSky', 'StreetLampGlows', 'OpenedShopGlows'], true],
  ]);
});

it('stands in the light of the hour at once after a sleep, and so does the bar after a long stay', async () => {
  ({ game } = await visitStreet());
  game.hide();
  // The frames' time may stand still meanwhile.
  game.setDeviceTime(drizzlingNight);
  game.show();
  expect(game.textOf('AtmosphereModeButton')).toBe('自动·夜');
  expect(shownLayers()).toContain('StreetRainLayer');
  expect(game.find('CounterLight').active).toBe(true);

  // 14 hours on it is 11 in the morning, so the bar's light must be out. The 700 steps of 0.1 s
  // make 70 s, a little over the minute a change may take to be noticed.
  game.setDeviceTime(drizzlingNight + 14 * HOUR_MS);
  for (let step = 0; step < 700; step++) game.step(0.1);
  game.tap('backBtn');
  game.step();
  expect(game.find('battleMain').active).toBe(true);
  expect(game.find('CounterLight').active).toBe(false);
});

it('notices within a minute that night and rain have come, and the drops stay in the street', async () => {
  ({ game } = await visitStreet());
  game.setDeviceTime(drizzlingNight);
  SystemTimeManager.init(drizzlingNight);
  for (let step = 0; step < 700; step++) game.step(0.1);
  expect(game.textOf('AtmosphereModeButton')).toBe('自动·夜');
  expect(shownLayers()).toContain('StreetRainLayer');
  for (const { x, y } of game.find('StreetRainLayer').children) {
    expect(Math.abs(x) <= 560 && Math.abs(y) <= 1220).toBe(true);
  }
});

it('lets a shop shine more with its level, and leaves its steam alone when only the menu changes', async () => {
  ({ game } = await visitStreet({ [CAFE]: {} }));
  const looks = () => [game.find(`ShopGlow_${CAFE}`).width, game.find('ShopFacadeFxLayer').childrenCount];
  const steam = game.find(`FacadeFx_${CAFE}_0`);
  // Just the menu differs here, so the old steam node must survive; a rebuild would have destroyed
  // it.
  buildStreet({ [CAFE]: { signature: [MOCHA] } });
  expect(steam.isValid).toBe(true);
  expect(looks()).toEqual([290, 2]);
  buildStreet({ [CAFE]: { level: 3 } });
  // Level 3 widens the glow by 16%, from 290 to 336.4, and brings the third particle.
  expect(looks()).toEqual([290 * 1.16, 3]);
});

it('keeps the pills current', async () => {
  ({ game } = await visitStreet());
  const pills = () =>
    ['StreetComboButton', 'FoodStreetPerkBannerButton', 'AmbientSoundButton'].map((name) => game.textOf(name));
  expect(pills()).toEqual(['跨店联名 0/8', '开店解锁联名与吧台特权', '氛围音:开']);
  // Levels 3 and 2 make the 5 stars that the perk pill names.
  buildStreet({ [CAFE]: { level: 3 }, [MILK_TEA]: { level: 2 } });
  game.tap('AmbientSoundButton');
  expect(pills()).toEqual(['跨店联名 +6% (1/8)', '★5星 进货-5% 新品+10币\n联名+6%', '氛围音:关']);
  await game.run(0.6);
  game.tap('FoodStreetPerkBannerButton');
  await game.run(0.6);
  expect(game.textOf('foodStreetPerkCard')).toContain('吧台进货折扣：-5%');
});

it.each([
  [0, '顾问:林伯'],
  [1, '★1星 进货-1% 新品+2币 · 顾问:林伯'],
])('names the advisors beside %i stars', (totalStars, text) => {
  // Discount and bonus are the same in both cases, so it is the zero stars alone that must drop
  // them from the text.
  const perks = {
    openedShopCount: 1,
    totalStars,
    purchaseDiscountPercent: 1,
    purchaseRateBp: 9900,
    discoveryBonusCoins: 2,
  };
  expect(describePerks(perks, 0, '林伯')).toBe(text);
});
