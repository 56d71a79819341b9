import { afterEach, expect, it } from 'vitest';
import { SAVE_SERVICES, type SaveService } from '../../tests/hosts/phones';
import { fillEveryRecord } from './testing/fillEveryRecord';
import { GameCopy } from './testing/GameCopy';
import type { OwnDevice } from './testing/OwnDevice';
import { playSave } from './testing/playSave';

const save = await playSave(30, fillEveryRecord, ({ record, world }) =>
  world.data.transact(() => {
    record.setPendingEncounter(null);
    record.setPendingWheel(null);
  }),
);
const Phone = await GameCopy.load();
const Tablet = await GameCopy.load();

interface Trouble {
  trouble: string;
  whileLeaving?: (device: OwnDevice) => void;
  afterwards?: (device: OwnDevice) => void;
}

const TROUBLES: Trouble[] = [
  { trouble: 'stay open' },
  { trouble: 'are killed', afterwards: (device) => device.kill() },
  {
    trouble: 'are killed during their last upload',
    whileLeaving: (device) => device.loseAnswers(),
    afterwards: (device) => device.kill(),
  },
  { trouble: 'fall asleep during their last upload', whileLeaving: (device) => device.loseAnswers() },
  { trouble: 'have no network at first', afterwards: (device) => device.loseNetwork() },
];
const DAYS = SAVE_SERVICES.flatMap(([name, create]) => TROUBLES.map((trouble) => ({ name, create, ...trouble })));

let devices: OwnDevice[] = [];
afterEach(() => {
  for (const device of devices) device.leave();
});

/** Only the phone has been played on. */
function buyDevices(serviceName: string, home: SaveService): [phone: OwnDevice, tablet: OwnDevice] {
  const phone = new Phone(serviceName, home, save);
  const tablet = new Tablet(serviceName, home);
  devices = [phone, tablet];
  return [phone, tablet];
}

it.each(DAYS)('three days on two devices in turn, which $trouble: on $name nothing is lost or asked', async (days) => {
  const [phone, tablet] = buyDevices(days.name, days.create());

  async function use(device: OwnDevice, time: [day: number, hour: number], play = () => device.play()) {
    const seen = await device.pickUp(new Date(2025, 5, ...time));
    play();
    days.whileLeaving?.(device);
    await device.putDown();
    days.afterwards?.(device);
    return seen;
  }
  const onlyLook = () => {};

  const { drinks, earnedCoins } = await use(phone, [16, 12]);
  const after = (turns: number, loginDays: number) => ({
    drinks: drinks + turns,
    earnedCoins: earnedCoins + 7 * turns,
    loginDays,
    hasToChoose: false,
  });
  expect(await use(tablet, [16, 20])).toEqual(after(1, 1));
  expect(await use(phone, [16, 22])).toEqual(after(2, 1));
  expect(await use(tablet, [17, 8], onlyLook)).toEqual(after(3, 2));
  expect(await use(phone, [18, 8])).toEqual(after(3, 3));
  expect(await use(tablet, [18, 21])).toEqual(after(4, 3));
  expect(await use(phone, [18, 22], onlyLook)).toEqual(after(5, 3));
});

it.each(SAVE_SERVICES)(
  'what was played without a network goes on, although the other device was looked at meanwhile: %s',
  async (name, create) => {
    const [phone, tablet] = buyDevices(name, create());
    const { drinks, earnedCoins } = await phone.pickUp(new Date(2025, 5, 16, 12));
    await phone.putDown();

    await tablet.pickUp(new Date(2025, 5, 16, 20));
    tablet.play();
    tablet.loseNetwork();
    await tablet.putDown();
    await phone.pickUp(new Date(2025, 5, 17, 8));
    await phone.putDown();
    await phone.pickUp(new Date(2025, 5, 18, 8));
    await phone.putDown();
    const progress = { drinks: drinks + 1, earnedCoins: earnedCoins + 7, loginDays: 2, hasToChoose: false };
    expect(await tablet.pickUp(new Date(2025, 5, 18, 12))).toEqual(progress);
    await tablet.putDown();
    expect(await phone.pickUp(new Date(2025, 5, 18, 13))).toEqual(progress);
  },
);

it.each(SAVE_SERVICES)(
  'everything can be opened before the network is back, and what was played meanwhile is still taken unasked: %s',
  async (name, create) => {
    const [phone, tablet] = buyDevices(name, create());
    const { drinks, earnedCoins } = await phone.pickUp(new Date(2025, 5, 16, 12));
    await phone.putDown();
    await tablet.pickUp(new Date(2025, 5, 16, 20));
    tablet.loseNetwork();
    await tablet.putDown();
    await phone.pickUp(new Date(2025, 5, 16, 22));
    phone.play();
    await phone.putDown();
    const seen = await tablet.pickUp(new Date(2025, 5, 17, 8), () => tablet.openEverything());
    expect(seen).toEqual({ drinks: drinks + 1, earnedCoins: earnedCoins + 7, loginDays: 2, hasToChoose: false });
  },
);
