import { afterAll, describe, expect, it } from 'vitest';
import { realTables } from '../../tests/realTables';
import { fillEveryRecord } from './testing/fillEveryRecord';
import { playSave, recordOf } from './testing/playSave';
import { createSaveLauncher } from './testing/SaveLauncher';
import {
  closeArchive,
  hasMembers,
  listChanges,
  listMembers,
  listValues,
  openArchive,
  replaceMembers,
} from './testing/saveMembers';

const played = await playSave(80, fillEveryRecord);
const launcher = await createSaveLauncher();
afterAll(() => launcher.end());

const ACCOUNT = launcher.accountKey;
const sound = (await launcher.launch(recordOf(played, ACCOUNT))).archive;
const coinsIn = (economy: string) => Number(/"soft_currency":(\d+)/.exec(economy)?.[1]);

/** A launch that finds no record of its gifts pays them anew: these coins are left out. */
async function launch(record: string) {
  const launched = await launcher.launch(record);
  const { commonData } = launched.archive;
  const [coins, before] = [commonData, sound.commonData].map(({ economy }) => coinsIn(economy!));
  if (coins! > before!) commonData.economy = commonData.economy!.replace(`${coins}`, `${before}`);
  return launched;
}

const soundRecord = recordOf(sound, ACCOUNT);
const opened = openArchive(sound);
const sections = Object.keys(sound.commonData);
const features = Object.keys(opened.other as object);

describe('a section', () => {
  const DAMAGES: [name: string, damage: (text: string) => unknown][] = [
    ['torn in the middle', (text) => text.slice(0, text.length / 2)],
    ['overwritten at its start', (text) => `\0\0\0\0${text.slice(4)}`],
    ['replaced by a number', () => '5'],
    ['replaced by null', () => 'null'],
    ['replaced by a list or a record', (text) => (text.startsWith('[') ? '{}' : '[]')],
    ['stored as a value', (text) => JSON.parse(text)],
    ['lost but for its name', () => null],
    ['lost', () => undefined],
  ];

  describe.each(DAMAGES)('%s', (_, damage) => {
    it.each(sections)('costs nothing beyond "%s"', async (name) => {
      const commonData = { ...sound.commonData, [name]: damage(sound.commonData[name]!) };
      const { archive, notices, hasBackup, record } = await launch(recordOf({ ...sound, commonData }, ACCOUNT));
      const others = sections.filter((other) => other !== name);
      for (const other of others) expect.soft(archive.commonData[other], other).toBe(sound.commonData[other]);
      expect(archive.playerProfile).toEqual(sound.playerProfile);
      // Feature records of another form are read as none.
      expect(notices).toEqual(hasBackup ? ['存档已修复'] : []);
      expect((await launch(record)).notices).toEqual([]);
    });
  });
});

describe("a feature's record", () => {
  it.each([[null], [5], ['x'], [[]], [{}], [{ toString: 1, valueOf: 1 }], [undefined]])(
    'that is %j costs nothing beyond it',
    async (value) => {
      for (const name of features) {
        const { archive } = await launch(
          recordOf(closeArchive(replaceMembers(opened, [['other', name]], value)), ACCOUNT),
        );
        const hurt = listChanges(opened, openArchive(archive)).filter((change) => !change.startsWith(`other.${name}`));
        expect.soft(hurt, name).toEqual([]);
      }
    },
  );
});

it('brings back the drinks of a lost list of discoveries', async () => {
  const commonData = { ...sound.commonData, discovery: 'null' };
  const { archive } = await launch(recordOf({ ...sound, commonData }, ACCOUNT));
  const drinks = realTables().elements!.filter(({ category }) => category === 'dish');
  const countDrinks = (text: string) => drinks.filter(({ id }) => JSON.parse(text).includes(id)).length;
  expect(countDrinks(archive.commonData.discovery!)).toBe(countDrinks(sound.commonData.discovery!));
});

it('brings back the goods that the player has mixed, and none that only the recipes of today ask for', async () => {
  const goods = realTables().elements!.filter(
    ({ id, purchasable }) => purchasable && sound.commonData.discovery!.includes(`"${id}"`),
  );
  const { elementUseCounts, newElementIds } = JSON.parse(sound.commonData.uiState!);
  const named = [...Object.keys(elementUseCounts), ...newElementIds];
  const [mixedInVain, ...others] = goods.map(({ id }) => id!).filter((id) => !named.includes(id));
  expect(others).not.toEqual([]);
  const progress = { ...JSON.parse(sound.commonData.progress!), failedMergeAttempts: { [`${mixedInVain}+water`]: 1 } };
  const commonData = { ...sound.commonData, progress: JSON.stringify(progress), discovery: 'null' };
  const { archive } = await launch(recordOf({ ...sound, commonData }, ACCOUNT));
  const left = JSON.parse(archive.commonData.discovery!);
  expect(goods.map(({ id }) => id).filter((id) => !left.includes(id))).toEqual(others);
});

it("keeps the guests' stories, the cat and the signatures when all else that names their drinks is lost", async () => {
  const lost = { discovery: 'null', discoverySources: 'null', progress: 'null', uiState: 'null', foodStreet: 'null' };
  const { archive } = await launch(recordOf({ ...sound, commonData: { ...sound.commonData, ...lost } }, ACCOUNT));
  const [before, after] = [sound, archive].map(({ commonData }) => JSON.parse(commonData.other!));
  expect([after.regularGuestStory, after.shopCatNaigai]).toEqual([before.regularGuestStory, before.shopCatNaigai]);
  expect(after.phase2Bar.signatures).toEqual(before.phase2Bar.signatures);
});

const shopIn = (place: string) => place.split('.')[3];

describe('a record', () => {
  const lengthOf = (name: string) => JSON.stringify(sound.commonData[name]).length;
  const placeOf = (name: string) => soundRecord.indexOf(`"${name}":${JSON.stringify(sound.commonData[name])}`);
  const PARTS = Array.from({ length: 24 }, (_, index) => (index + 1) / 25);

  it.each(PARTS)('of which only the first %f are left keeps what is in them', async (part) => {
    const end = Math.floor(soundRecord.length * part);
    const { archive, notices } = await launch(soundRecord.slice(0, end));
    const whole = sections.filter((name) => placeOf(name) + name.length + 3 + lengthOf(name) <= end);
    for (const name of whole) expect.soft(archive.commonData[name], name).toBe(sound.commonData[name]);
    expect(notices).toEqual(['存档已修复']);
  });

  const values = listValues(opened);
  /** As they stand in the record. */
  const TEXTS = [
    ...sections.filter((name) => name !== 'other').map((name) => [`.${name}`, sound.commonData[name]!]),
    ...features.map((name) => [`.other.${name}`, JSON.stringify((opened.other as object)[name as never])]),
  ].map(([place, text]) => [place!, JSON.stringify(text).slice(1, -1)] as const);

  describe.each([
    ['zeros', '\0'.repeat(12)],
    ['signs', '\0"{\\}[\0'],
  ])('with %s', (_, rubbish) => {
    it.each(TEXTS)('in the middle of %s is hurt only there', async (place, text) => {
      const start = soundRecord.indexOf(text) + Math.floor((text.length - rubbish.length) / 2);
      const rest = soundRecord.slice(start + rubbish.length);
      const { archive } = await launch(`${soundRecord.slice(0, start)}${rubbish}${rest}`);
      const left = new Set(listValues(openArchive(archive)));
      const hurt = values.filter((value) => !left.has(value));
      expect(hurt.filter((value) => !value.startsWith(place))).toEqual([]);
      expect(new Set(hurt.filter((value) => value.startsWith('.foodStreet.shops')).map(shopIn)).size).toBeLessThan(3);
    });
  });

  it.each<[string, string]>([
    ['of another account', recordOf(sound, 'somebody')],
    ['with a wrong checksum', soundRecord.replace(/"checksum":"./, '"checksum":"')],
    [
      'with the highest revision',
      soundRecord.replace(/"revision":1,"checksum":"./, '"revision":9007199254740991,"checksum":"'),
    ],
    ['with a revision that is none', soundRecord.replace('"revision":1', '"revision":-1.5')],
    ['without its frame', JSON.stringify(sound)],
    ['behind a few bytes of something else', `\uFEFF\0${soundRecord}`],
    ['with something else behind it', `${soundRecord}}]`],
    ['whose sections have lost their common name', soundRecord.replace('commonData', 'comm#nData')],
    ['that is torn before its profile', soundRecord.replace('"playerProfile"', '"play')],
    ['that is torn before its sections', soundRecord.replace('"commonData"', '"comm')],
  ])('%s loses nothing', async (_, record) => {
    const { archive, notices } = await launch(record);
    expect([archive, notices]).toEqual([sound, ['存档已修复']]);
  });
});

describe('the lasting progress', () => {
  /** What ends with its day or its week anyway. */
  const PASSING = /day|daily|weekKey|taskProgress|Today|activeOrder|boostNextServe|streetBlackboard|todayBusiness/i;
  /** With the gifts that a launch pays on another day. */
  const TIME = /17500\d{5,8}|2025-06-16|legacyUpgradeGift/;
  const lasting = listValues(opened).filter((value) => !PASSING.test(value));
  /** Members that mean nothing without others. */
  const FOLLOWERS: Record<string, string> = {
    '.foodStreet.menus': '.foodStreet.shops',
    '.economy.energy': '.economy.currencies',
    '.task.lastAutoTrackedTaskId': '.task.claimedTaskIds',
    '.other.phase2Bar.featuredSignatureId': '.other.phase2Bar.signatures',
    '.other.phase2Bar.equippedDecorBySlot': '.other.phase2Bar.ownedDecorIds',
    '.other.v11Retention.legacyUpgradeGift': '.other.v11Retention',
  };
  /** A shop or a menu, or else a member of a section or of a feature's record. */
  const memberWith = (place: string) => /^\.(foodStreet\.\w+\.\w+|other\.\w+\.\w+|\w+\.\w+|\w+)/.exec(place)![0];
  const isWithin = (place: string, whole: string) => `${place}.`.startsWith(`${whole}.`);

  async function findLost(save: unknown): Promise<string[]> {
    // No version has written it like this.
    const { archive } = await launch(recordOf(save, ACCOUNT).replace(/"checksum":"./, '"checksum":"'));
    const left = new Set(listValues(openArchive(archive)));
    return lasting.filter((value) => !left.has(value));
  }

  const groups = [
    ...Object.keys(opened).map((name) => (name === 'other' ? [] : listMembers(opened[name], [name]).slice(1))),
    ...features.map((name) => listMembers((opened.other as object)[name as never], ['other', name]).slice(1)),
  ];
  /** One member of every section and record at a time, so that no damage hides the one beside it. */
  const rounds = Array.from({ length: Math.max(...groups.map((group) => group.length)) }, (_, index) =>
    groups.flatMap((group) => group.slice(index, index + 1)),
  );
  const VALUES: unknown[] = [{ toString: 1, valueOf: 1 }, 'x', null, -7, 1e308, [], {}, '\ud800'];

  it.each(VALUES.slice(0, process.env.ALL_DAMAGES ? VALUES.length : 2).map((value) => [value]))(
    'outlasts %j in place of any member, but for that member',
    async (value) => {
      for (const round of rounds) {
        const damaged = round.map((path) => `.${path.join('.')}`);
        const isExpected = (place: string) => {
          const leader = Object.entries(FOLLOWERS).find(([follower]) => isWithin(place, follower))?.[1];
          return damaged.some(
            (whole) => isWithin(place, whole) || isWithin(whole, place) || (leader && isWithin(whole, leader)),
          );
        };
        const lost = new Set((await findLost(closeArchive(replaceMembers(opened, round, value)))).map(memberWith));
        expect
          .soft(
            [...lost].filter((place) => !isExpected(place)),
            damaged.join(' '),
          )
          .toEqual([]);
      }
    },
  );

  it.each([
    ['1970', 0, '1970-01-01'],
    ['2100', 4_102_444_800_000, '2100-01-01'],
    ['no time at all', -1e300, '0000-00-00'],
  ])('outlasts a clock that showed %s', async (_, ms, day) => {
    const text = JSON.stringify(opened)
      .replace(/17500\d{8}/g, `${ms}`)
      .replace(/17500\d{5}/g, `${Math.floor(ms / 1000)}`)
      .replaceAll('2025-06-16', day);
    expect((await findLost(closeArchive(JSON.parse(text)))).filter((value) => !TIME.test(value))).toEqual([]);
  });

  it('outlasts lists that hold everything twice', async () => {
    const isPlainList = (value: unknown): value is unknown[] => Array.isArray(value) && !value.some(hasMembers);
    const text = JSON.stringify(opened, (_, value) => (isPlainList(value) ? [...value, ...value] : value));
    expect(await findLost(closeArchive(JSON.parse(text)))).toEqual([]);
  });
});
