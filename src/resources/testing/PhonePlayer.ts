import { engine } from '@engine';
import { startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import '@loader/boot/runLaunch';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { AnyPhone } from '../../../tests/hosts/phones';
import { StandInDouyin } from '../../../tests/hosts/StandInDouyin';
import { realTables } from '../../../tests/realTables';
import { AdvertPlayer } from '../../gameBundle/Script/prefab/commPre/AdvertPlayer';
import { Player } from '../../gameBundle/Script/scene/testing/Player';
import { registerBundles } from '../../registerBundles';

/** What a browser's player types in. */
export const BROWSER_ACCOUNT = 'amy';

const CLIP = { frames: [null], fps: 2 };
const FLIP_BOOKS = {
  'effects/fire': { fire: CLIP, smoke: CLIP },
  'effects/charge': { skill1: CLIP },
  'effects/hit': { skill1_hit: CLIP },
  'spine/yanhua/yanhua': { animation: CLIP },
};

/** Plays the whole game, from its first scene on and with the real tables, on phones with a stand-in host. */
export class PhonePlayer extends Player {
  constructor(seed?: number) {
    super(startHeadless({ seed }));
    registerBundles();
    const tables = Object.entries(realTables());
    const files = Object.fromEntries(tables.map(([name]) => [name, { file: `${name}.json` }]));
    this.game.addAsset('loaderBundle', 'localconfig/manifest', 'json', { tables: files });
    for (const [name, rows] of tables) this.game.addAsset('loaderBundle', `localconfig/${name}`, 'json', rows);
    for (const [path, clips] of Object.entries(FLIP_BOOKS)) this.game.addAsset('gameBundle', path, 'flipBook', clips);
  }

  /** Ends the game wherever it runs, without a last upload. */
  async launchOn(phone: AnyPhone): Promise<void> {
    await this.startOn(phone);
    await this.waitForBar();
  }

  /** As `launchOn`, but ends at the first screen. */
  async startOn(phone: AnyPhone): Promise<void> {
    AppRuntime.clear();
    if (phone.app instanceof StandInDouyin) phone.app.restart = killAndStart;
    phone.pickUp();
    await PlatformManager.instance.loadChannelCode(); // arrives in real time, which no frame waits for
    killAndStart();
    await this.game.settle();
  }

  async waitForBar(): Promise<void> {
    const { game } = this;
    await game.settle();
    for (let waits = 0; !this.sees('battleMain'); waits++) {
      if (waits > 20) throw new Error(`The launch stays at "${game.textOf(game.scene)}"`);
      await this.wait();
      if (this.sees('privacyDialog')) await this.tap('privacyDialog/Panel/sureBtn');
      if (this.sees('accountLogin')) await this.logIn();
    }
    await this.wait();
  }

  async logIn(): Promise<void> {
    this.game.type('editbox', BROWSER_ACCOUNT);
    await this.tap('loginBtn');
  }

  /** In a dialog that stays open. */
  playAdvert(onWatched: () => void): void {
    new AdvertPlayer({ isValid: true }).watch({ placementId: 'ad_fortune_reroll', onWatched });
  }

  /** The game uploads when it goes out of sight. */
  async lookAway(): Promise<void> {
    this.game.hide();
    await this.game.settle();
    this.game.show();
  }
}

function killAndStart(): void {
  AppRuntime.clear();
  engine.restart();
}
