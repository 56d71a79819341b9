/*
 * Decides whether an element is locked, revealed or unlocked for the player, and carries out the
 * paid ways to change that. Purchases and reveals share one pattern: trim the id, refuse with a
 * reason while nothing has changed, then hand the change to payForChange so that payment and
 * effect succeed or fail together. The state itself lives in the discovery and player state
 * models; this service holds none. Starting elements are the exception: they cost nothing and are
 * left for the caller to save.
 */
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import { listPriceOf } from '../../config/listPrice';
import type { GameDataManager } from '../../data/GameDataManager';
import { payForChange } from '../../data/settlePlayerChange';
import type { CulinaryRewardSnapshot } from '../../model/culinaryRecords';
import { COINS, HINT_TICKETS } from '../../model/currencyIds';
import { ElementLockState } from '../drawer/ElementLockState';
import { advancePromise } from '../encounter/payments';
import type { ElementActionRefusal, ElementActionResult } from './ElementActionResult';
import { noteNewElement } from './noteNewElement';
import { type CulinaryPurchaseQuote, getCulinaryPurchaseQuote } from './purchaseQuote';

/**
 * Hint tickets taken for a reveal, be it an element or one recipe input.
 */
const REVEAL_COST = 1;

/** What an element is to this player, and the ways to unlock or reveal it without a merge. */
export class ElementUnlockService {
  constructor(
    private readonly config: ConfigRuntime,
    private readonly data: GameDataManager,
  ) {}

  /**
   * Discovery wins over a reveal, so an unlocked element reports Unlocked even if a reveal mark is
   * still there. The id is passed on as given; the paying methods trim it first.
   */
  getLockState(elementId: string): ElementLockState {
    if (this.data.discoveryModel.has(elementId)) return ElementLockState.Unlocked;
    const isRevealed = this.data.playerStateModel.isLockedElementRevealed(elementId);
    return isRevealed ? ElementLockState.Revealed : ElementLockState.Locked;
  }

  canUseInMerge(elementId: string): boolean {
    return this.getLockState(elementId) === ElementLockState.Unlocked;
  }

  canFavorite(elementId: string): boolean {
    return this.getLockState(elementId) === ElementLockState.Unlocked;
  }

  /** An error means that it could not be saved and nothing has changed. */
  purchaseLockedElement(elementId: string): ElementActionResult {
    const id = elementId.trim();
    const element = this.config.elementConfigRepo.getById(id);
    if (!element) return refuse('invalid_element', id);
    // These checks come before the payment, so a refusal costs nothing, and an element the player
    // already has is not charged again.
    if (this.canUseInMerge(id)) return refuse('already_unlocked', id);
    const quote = getCulinaryPurchaseQuote(listPriceOf(element), id);
    // A quote of 0 counts as not for sale, so nothing can be unlocked for free this way.
    if (quote.costAmount === 0) return refuse('not_purchasable', id);

    const currencyId = element.purchase_currency_id.trim() || COINS;
    // payForChange answers only whether it was paid, so the callback leaves the rewards here. They
    // are read right after the call, which requires the callback to have run by then.
    let culinaryRewards: CulinaryRewardSnapshot[] = [];
    // The unlocking has to happen inside the callback: when saving fails, the coins and the
    // changes are taken back together and the error goes on to the caller.
    const isPaid = payForChange(this.data, currencyId, quote.costAmount, () => {
      culinaryRewards = this.settleLockedElementPurchase(id, quote);
    });
    // Too small a balance is an ordinary answer with the currency named, not an error.
    if (!isPaid) return refuse('insufficient_currency', id, currencyId);
    return { ok: true, elementId: id, culinaryRewards };
  }

  /** Shows the name and icon of a locked element for a recipe card. */
  revealLockedElement(elementId: string): ElementActionResult {
    const id = elementId.trim();
    if (!this.config.elementConfigRepo.getById(id)) return refuse('invalid_element', id);
    const lockState = this.getLockState(id);
    if (lockState === ElementLockState.Unlocked) return refuse('already_unlocked', id);
    // Without this check a second reveal would take another ticket and show nothing new.
    if (lockState === ElementLockState.Revealed) return refuse('already_revealed', id);
    return this.payReveal(id, () => this.data.playerStateModel.markLockedElementRevealed(id));
  }

  /** Shows one input of a revealed element's recipe for a recipe card. */
  revealRecipeInput(recipeId: string, elementId: string): ElementActionResult {
    const id = elementId.trim();
    const recipes = this.config.recipeConfigRepo.findByInput(id);
    // The element must be an input of exactly this recipe; an unknown recipe id and a foreign
    // element are both refused as invalid_element.
    if (!recipes.some((recipe) => recipe.id === recipeId.trim())) return refuse('invalid_element', id);
    if (this.isRecipeInputRevealed(recipeId, id)) return refuse('already_revealed', id);
    return this.payReveal(id, () => this.data.playerStateModel.markRecipeInputRevealed(recipeId, id));
  }

  isRecipeInputRevealed(recipeId: string, elementId: string): boolean {
    return this.data.playerStateModel.isRecipeInputRevealed(recipeId, elementId);
  }

  /** Discovers the configured starting elements that the player lacks and answers them; the caller saves. */
  unlockConfiguredInitialElements(): string[] {
    const { gameConfigRepo, elementConfigRepo } = this.config;
    // The filter also does the work: markDiscovered runs only for ids found in the element table,
    // and its answer keeps just those that are new. Repeating the call therefore gives an empty
    // list, and dropping the table check would record unknown ids as discovered.
    return ['starting_element_ids', 'public_element_ids']
      .flatMap((key) => gameConfigRepo.getValues('root', key))
      .map((id) => id.trim())
      .filter((id) => elementConfigRepo.getById(id) && this.data.discoveryModel.markDiscovered(id));
  }

  /** Every purchase takes a use of the discount and of the gift in force; answers the notice of a gift that is due. */
  private settleLockedElementPurchase(elementId: string, quote: CulinaryPurchaseQuote): CulinaryRewardSnapshot[] {
    const { playerStateModel: player, discoveryModel, culinaryEncounterData: effects } = this.data;
    // Uses up the very effect instance that the quote was made with, along with the amount it
    // saved, so the price paid and the effect consumed belong together.
    effects.consumeCurrentEffectWithValue('purchase_discount', quote.effectInstanceId, 1, quote.culinarySavedAmount);
    discoveryModel.markDiscovered(elementId);
    noteNewElement(this.config, this.data, elementId);
    // Reveal marks have no purpose once the element is unlocked. Hints go in two ways: those that
    // show this element as an input, as milk in recipe_milk_tea, and those of the recipes that
    // make it.
    player.clearRevealedLockedElement(elementId);
    player.clearRevealedRecipeHintKeysByElement(elementId);
    const recipes = this.config.recipeConfigRepo.findByResult(elementId);
    player.clearRevealedRecipeHintKeysByRecipeIds(recipes.map((recipe) => recipe.id));
    return advancePromise('purchase_gift');
  }

  /**
   * Takes the ticket and applies the reveal as one change. Callers must have ruled out unknown and
   * already revealed targets, since nothing here checks them.
   */
  private payReveal(elementId: string, reveal: () => void): ElementActionResult {
    const isPaid = payForChange(this.data, HINT_TICKETS, REVEAL_COST, reveal);
    return isPaid ? { ok: true, elementId } : refuse('insufficient_currency', elementId, HINT_TICKETS);
  }
}

function refuse(reason: ElementActionRefusal, elementId: string, costCurrencyId?: string): ElementActionResult {
  // Spreading undefined adds nothing, so the currency key is absent unless a currency was given.
  return { ok: false, reason, elementId, ...(costCurrencyId && { costCurrencyId }) };
}
