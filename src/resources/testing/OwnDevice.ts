import { GameDataManager } from '@loader/data/GameDataManager';
import { COINS } from '@loader/model/currencyIds';
import { startOuting } from '@loader/service/cat/outings';
import { countLoginDays, loadRetentionState } from '@loader/service/daily/retentionState';
import { HOST_SETTINGS } from '../../../tests/hosts/hostSettings';
import { type PhoneWithCloud, SAVE_SERVICES, type SaveService, ServerService } from '../../../tests/hosts/phones';
import { DRINKS, discover } from './discoverDrinks';
import type { GameCopy } from './GameCopy';
import { lookAround } from './lookAround';
import { PhonePlayer } from './PhonePlayer';
import { putSave } from './playSave';

const data = GameDataManager.instance;
const globals = globalThis as Record<string, unknown>;
const UPLOADS = ['update', '/User/UpdateUserCommon'];
const COINS_EARNED = 7;

/** A device with a whole game of its own, which stays open while the player is at another one: see `GameCopy`. */
export class OwnDevice {
  static copy: GameCopy;
  private readonly player = new PhonePlayer();
  private readonly service: SaveService;
  private readonly phone: PhoneWithCloud;
  private isRunning = false;
  /** Where the app calls the game. */
  private gameEntry: unknown;

  /** `home` keeps the saves of all devices. */
  constructor(serviceName: string, home: SaveService, save?: object) {
    this.service = Object.assign(new Map(SAVE_SERVICES).get(serviceName)!(), home);
    this.phone = this.service.newPhone();
    if (save) putSave(this.phone, save);
  }

  /**
   * What the player sees of their progress when they have looked around and closed the day's gift. `atOnce` is done while
   * a network that was lost is not back yet.
   */
  async pickUp(time: Date, atOnce = async () => {}) {
    const { phone, player } = this;
    OwnDevice.copy.use();
    globals[HOST_SETTINGS.ANDROID_CALLBACK_NAME] = this.gameEntry;
    player.game.setDeviceTime(time.getTime());
    if (this.service instanceof ServerService) this.service.server.nowMs = time.getTime();
    player.game.show();
    if (!this.isRunning) await player.launchOn(phone);
    this.isRunning = true;
    await player.wait(5);
    await atOnce();
    phone.app.answers.usually = () => 'prompt';
    await player.wait(31);
    await player.waitForBar();
    while (player.sees('getItemDialog')) await player.tapBesidePanel();
    await player.wait(2);
    await player.waitForBar();
    const { legacyUpgradeGift: gift } = loadRetentionState();
    return {
      drinks: data.discoveryModel.count,
      earnedCoins: data.getCurrency(COINS) - gift.totalCoinsGranted,
      loginDays: countLoginDays(loadRetentionState()),
      hasToChoose: data.hasPendingSaveReview(),
    };
  }

  async openEverything(): Promise<void> {
    while (this.player.sees('getItemDialog')) await this.player.tapBesidePanel();
    await lookAround(this.player);
  }

  /** Finds a drink, earns coins and sends the cat out. */
  play(): void {
    discover([DRINKS.find((id) => !data.discoveryModel.has(id))!]);
    data.transact(() => data.addCurrency(COINS, COINS_EARNED));
    startOuting({ id: DRINKS[0]!, name: '' });
  }

  async putDown(): Promise<void> {
    this.player.game.hide();
    await this.player.game.settle();
    this.gameEntry = globals[HOST_SETTINGS.ANDROID_CALLBACK_NAME];
  }

  kill(): void {
    this.isRunning = false;
  }

  /** As all troubles with the network, until the player has looked at the game for a while. */
  loseNetwork(): void {
    this.phone.app.answers.usually = () => 'refused';
  }

  /** Uploads arrive, but the game hears nothing of it. */
  loseAnswers(): void {
    this.phone.app.answers.usually = (operation) => (UPLOADS.includes(operation) ? 'lost' : 'prompt');
  }

  leave(): void {
    this.player.leave();
  }
}
