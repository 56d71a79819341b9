import { engine, type GameNode } from '@engine';
import { vi } from 'vitest';
import { TapTapService } from '../../../tests/hosts/phones';
import { ElementItem } from '../../gameBundle/Script/prefab/battle/drawer/ElementItem';
import { IngredientDrawerLayer } from '../../gameBundle/Script/prefab/battle/drawer/IngredientDrawerLayer';
import { DrinkTile } from '../../gameBundle/Script/prefab/battle/guest/DrinkPickerRow';
import { Ledger } from './Ledger';
import { PhonePlayer } from './PhonePlayer';
import { RecipeNotes } from './RecipeNotes';

const JOURNAL = 'barJournalDialog';
const SPIN_SECONDS = 3.6;
/** A draw that brings a wheel instead of a visitor. */
const WHEEL_DRAW = 0.99;
/** The party's score is counted up before it can be claimed. */
const RATING_SECONDS = 2;
const CHESTS = ['Tier_chest_3', 'Tier_chest_5', 'Tier_chest_7'];
const WEEK_TIERS = [1, 2, 3, 4, 5].map((tier) => `WeekTier_fw_t${tier}`);

/** A new player with a phone of their own, who comes every day and writes down all that is received and paid. */
export class DailyPlayer extends PhonePlayer {
  readonly notes = new RecipeNotes();
  readonly ledger = new Ledger(this.game);
  readonly met = { encounters: 0, wheels: 0 };
  readonly openedShops: string[] = [];
  private readonly phone = new TapTapService().newPhone();

  override async wait(seconds?: number): Promise<void> {
    await super.wait(seconds);
    this.ledger.look();
  }

  /** Starts the game anew. */
  async comeAt(time: Date): Promise<void> {
    this.game.setDeviceTime(time.getTime());
    await this.launchOn(this.phone);
  }

  // ---------- at the bar ----------

  /** Does what the guide says, and the one drink that it leaves to the player. */
  async learn(): Promise<void> {
    Object.assign(this.ledger.purse, { coins: this.numberIn('CoinItem'), cards: this.numberIn('HintTicketItem') });
    let lesson = '';
    for (let idle = 0; idle < 15; ) {
      lesson = this.guideText || lesson;
      if (this.sees('commonDialog')) await this.agreeToPrice();
      else if (await this.follow()) idle = 0;
      else if (lesson.includes('奶茶') && !this.sees('SkipHint') && !this.findCard('奶茶')) {
        await this.mix('红茶', '牛奶');
        await this.waitFor('mergeSuccessDialog');
      } else {
        idle++;
        await this.wait();
      }
    }
  }

  /** Mixes new things and buys what they need: for the wished drinks first, then for the tracked task. */
  async discover(count: number, wishes: readonly string[]): Promise<void> {
    for (let made = 0; made < count; ) {
      const step = this.notes.nextStep(
        [...wishes, ...this.notes.namedIn(this.reads('TaskNode'))],
        this.ledger.purse.coins,
      );
      if (!step) return;
      if (step.inputs.length === 0) await this.buy(step.id);
      else {
        for (const id of step.inputs) await this.tap(await this.scrollToCard(id));
        const shown = await this.mixSlots();
        if (!shown.includes(step.name)) throw new Error(`"${step.name}" was mixed, but "${shown}" is shown`);
        made++;
      }
    }
  }

  async claimTasks(): Promise<void> {
    await this.tap('TaskBtn');
    for (const tab of this.game.find('categoryTabList').children) {
      if (tab.active) await this.tap(tab);
      while (this.sees('claimBtn')) {
        await this.press('claimBtn');
        await this.takeRewards();
      }
    }
    await this.close('taskDialog');
  }

  async takeOpeningGift(): Promise<void> {
    if (!(await this.enter('OpeningGiftEntryBtn', 'retentionGiftDialog'))) return;
    await this.tap('OpenNormalClaimBtn');
    if (this.canTap('OpenAdDoubleBtn')) await this.watchAdvert('OpenAdDoubleBtn');
    await this.close('retentionGiftDialog');
  }

  async openChests(): Promise<void> {
    if (!(await this.enter('TodayBoardEntryBtn', 'todayBusinessBoardDialog'))) return;
    await this.claimOffered(CHESTS);
    await this.close('todayBusinessBoardDialog');
  }

  /** Pets her and sends her out, for a new clue when the last one is still unsolved. */
  async playWithCat(): Promise<void> {
    await this.tap('PadBtn');
    await this.tap('petBtn');
    if (this.sees('resetClueBtn')) {
      await this.tap('resetClueBtn');
      await this.follow();
    }
    await this.tap('sendOutingBtn');
    await this.tap('outingBackBtn');
  }

  // ---------- the journal ----------

  async drinkFortune(): Promise<void> {
    if (!(await this.openJournal('today'))) return;
    await this.press('FortuneFillBtn');
    await this.mixSlots();
  }

  /** As far as the hints name a drink that the player can make. */
  async serveOrders(count: number): Promise<void> {
    for (let served = 0; served < count && (await this.openJournal('today')); served++) {
      if (this.sees('OrderHintBtn')) await this.press('OrderHintBtn');
      if (!this.sees('OrderFillBtn')) return this.close(JOURNAL);
      await this.press('OrderFillBtn');
      await this.mixSlots();
    }
  }

  /** Tries the drinks of the picker until one pleases: a miss costs nothing. */
  async serveGuest(guestId: string): Promise<void> {
    if (!(await this.openJournal('guests'))) return;
    if (!(await this.enter(`Guest_${guestId}/Side/ServeBtn`, 'regularGuestDialog'))) return this.close(JOURNAL);
    const visitsBefore = this.reads('dailyCounter');
    const isPleased = () => this.reads('dailyCounter') !== visitsBefore;
    const tried = new Set<string>();
    const untried = () =>
      this.game
        .find('drinkScrollView')
        .getComponentsInChildren(DrinkTile)
        .find(({ node, nameLabel }) => node.activeInHierarchy && !tried.has(nameLabel.string));
    for (let tile = untried(); tile && !isPleased(); tile = untried()) {
      tried.add(tile.nameLabel.string);
      await this.press(tile.node);
      await this.tap('serveActionBtn');
    }
    await this.close('regularGuestDialog');
    if (this.sees(JOURNAL)) await this.close(JOURNAL);
  }

  async claimWeekTiers(): Promise<void> {
    if (!(await this.openJournal('today'))) return;
    if (this.sees('WeekCard')) await this.claimOffered(WEEK_TIERS);
    await this.close(JOURNAL);
  }

  // ---------- in the street ----------

  async goOut(): Promise<void> {
    await this.tap('FoodStreetBtn');
    await this.wait();
    if (this.sees('ConfirmBtn')) await this.tap('ConfirmBtn');
    if (this.sees('StreetCatPatrolNode')) await this.press('StreetCatPatrolNode');
  }

  async goHome(): Promise<void> {
    await this.tap('backBtn');
    await this.wait();
  }

  /** When it can be opened; its first two drinks go onto the menu. */
  async openShop(house: string): Promise<void> {
    if (this.openedShops.includes(house)) return;
    await this.tapHouse(house);
    if (!this.canTap('openButton')) return this.close('foodStreetOpeningDialog');
    await this.tap('openButton');
    await this.wait(2);
    await this.tapHouse(house);
    for (const cell of ['item1', 'item2']) if (this.sees(cell)) await this.tap(cell);
    await this.close('foodStreetShopMain');
    this.openedShops.push(house);
  }

  async collectIncome(): Promise<void> {
    await this.tap('incomeBtn');
    if (this.canTap('normalClaimButton')) await this.tap('normalClaimButton');
    await this.takeRewards();
    await this.close('foodStreetIncomeDialog');
  }

  async giveParty(): Promise<void> {
    await this.tap('banquetBtn');
    await this.tap('autoPickButton');
    await this.tap('startBanquetButton');
    await this.wait(RATING_SECONDS);
    await this.tap('normalClaimButton');
    await this.takeRewards();
    await this.close('foodStreetBanquetScoreDialog');
  }

  async writeBlackboard(): Promise<void> {
    if (!(await this.enter('blackboardBtn', 'foodStreetBlackboardDialog'))) return;
    await this.press('autoPickButton');
    if (this.canTap('hotSaleButton')) await this.watchAdvert('hotSaleButton');
    await this.close('foodStreetBlackboardDialog');
  }

  // ---------- hands ----------

  private numberIn(name: string, pattern = /(\d+)/): number {
    return Number(pattern.exec(this.reads(name))![1]);
  }

  /** False when the entrance is not there or still locked. */
  private async enter(entrance: string, dialog: string): Promise<boolean> {
    if (this.sees(entrance)) await this.press(entrance);
    return this.sees(dialog);
  }

  private async close(dialog: string): Promise<void> {
    if (this.sees(`${dialog}/Panel/closeBtn`)) await this.tap(`${dialog}/Panel/closeBtn`);
    else await this.tapBesidePanel();
    if (this.sees(dialog)) throw new Error(`"${dialog}" stays open`);
  }

  private async openJournal(tab: string): Promise<boolean> {
    if (!(await this.enter('BarJournalEntryBtn', JOURNAL))) return false;
    await this.tap(`tab_${tab}`);
    return true;
  }

  private async claimOffered(buttons: readonly string[]): Promise<void> {
    for (const button of buttons) if (this.reads(button).startsWith('领')) await this.press(button);
  }

  private async watchAdvert(button: string): Promise<void> {
    await this.press(button);
    this.phone.app.closeAdvert(true);
    await this.wait();
  }

  private async takeRewards(): Promise<void> {
    while (this.sees('getItemDialog')) {
      await this.wait();
      await this.tapBesidePanel();
    }
  }

  private async tapHouse(house: string): Promise<void> {
    const { x, y } = this.game.find(house).worldPosition();
    this.game.tapAt(x, y);
    await this.wait();
  }

  private async scrollToCard(elementId: string): Promise<GameNode> {
    const drawer = this.game.find('IngredientDrawerLayer');
    drawer.getComponent(IngredientDrawerLayer)!.ensureElementVisible(elementId);
    await this.wait(0.1);
    const cards = drawer.getComponentsInChildren(ElementItem);
    return cards.find((card) => card.node.activeInHierarchy && card.elementId === elementId)!.node;
  }

  private async buy(elementId: string): Promise<void> {
    await this.tap(await this.scrollToCard(elementId));
    await this.agreeToPrice();
    await this.takeRewards();
  }

  private async agreeToPrice(): Promise<void> {
    this.ledger.pay(this.numberIn('commonDialog', /(\d+)\s购买/));
    await this.tap('sureBtn');
  }

  /** Mixes what lies in the slots and sees to all that follows. Answers what the drink's dialog said. */
  private async mixSlots(): Promise<string> {
    // Most draws bring a visitor: until the first wheel has come, luck is helped.
    const luck = this.met.wheels === 0 ? vi.spyOn(engine.random, 'next').mockReturnValue(WHEEL_DRAW) : null;
    await this.tap('MergeButton');
    luck?.mockRestore();
    if (this.sees('SkipHint')) await this.tap('SkipTouchOverlay');
    await this.waitFor('mergeSuccessDialog');
    const shown = this.reads('mergeSuccessDialog');
    await this.follow();
    if (this.sees('culinaryEncounterDialog')) {
      await this.wait();
      await this.tap('optionBtn1');
      this.met.encounters++;
    } else if (this.sees('culinaryWheelDialog')) {
      await this.tap('spinButton');
      await this.wait(SPIN_SECONDS);
      await this.takeRewards();
      await this.close('culinaryWheelDialog');
      this.met.wheels++;
    }
    await this.takeRewards();
    return shown;
  }
}
