import { type GameNode, type Label, stopTweensOf, tween } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { SAVE_FAILED_MESSAGE } from '@loader/data/tryChange';
import { GameEvent } from '@loader/event/GameEvent';
import { palette, setButtonLook, setButtonText, tile, title } from '@loader/kit';
import {
  canFillFortuneRecipe,
  canRerollByAd,
  claimFortune,
  type DailyFortune,
  drawDailyFortune,
  type FortuneOutcome,
  rerollFortuneAfterAd,
  rerollFortuneForFree,
} from '@loader/service/fortune/dailyFortune';
import { FORTUNE_REROLL_AD } from '@loader/service/fortune/fortuneRules';
import { getAdRuleInfo } from '@loader/service/shared/adQuota';
import { findElement } from '@loader/service/shared/barTables';
import { AdvertPlayer, canWatchAdverts } from '../../commPre/AdvertPlayer';
import { elementIcon, showElementIcon } from '../../commPre/elementIcons';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import { describeBonus, describeClaim, describeDay, describeDrink, describeRecipe } from './fortuneTexts';

/** The two buttons stand this far from the middle. */
export const FORTUNE_BUTTON_X = 192;
const INPUT_TILE = 112;

export type DailyFortuneOptions = Pick<BarFeatureOptions, 'showTip' | 'onQuickFillRecipe'>;

/** The card with today's fortune drink: draw another, take it, and then put its recipe into the slots. */
export class DailyFortuneDialog extends BaseDialog {
  subtitleLabel!: Label;
  badgeLabel!: Label;
  iconSpriteNode!: GameNode;
  drinkNameLabel!: Label;
  descLabel!: Label;
  poemLabel!: Label;
  inputRow!: GameNode;
  recipeHintLabel!: Label;
  statusLabel!: Label;
  rerollButton!: BaseButton;
  adRerollButton!: BaseButton;
  quickFillButton!: BaseButton;
  claimButton!: BaseButton;

  private readonly adverts = new AdvertPlayer(this);
  private options!: DailyFortuneOptions;
  /** What the card shows; the save may have moved on. */
  private fortune!: DailyFortune;
  /** The panel has opened and is not closing. */
  private isAtRest = false;

  show(options: DailyFortuneOptions): void {
    this.options = options;
    this.rerollButton.registerClickCallback(() => this.handleReroll());
    this.adRerollButton.registerClickCallback(() => this.handleAdReroll());
    this.quickFillButton.registerClickCallback(() => this.handleQuickFillClick());
    this.claimButton.registerClickCallback(() => this.handleClaimAction());
    this.addGlobalEvent(GameEvent.TIME_DAILY_REFRESHED, this.populateFortuneData);
    this.populateFortuneData();
    this.showDialog();
  }

  protected override onDialogShowComplete(): void {
    this.isAtRest = true;
  }

  protected override onDialogCloseStart(): void {
    this.isAtRest = false;
  }

  private populateFortuneData(): void {
    this.fortune = drawDailyFortune();
    const { candidate, tags, period, record } = this.fortune;
    this.subtitleLabel.string = describeDay(period);
    this.badgeLabel.string = `【${tags.grade}】 ${tags.luckTag}`;
    this.refreshButtonsForClaimState();
    if (!candidate) return;
    this.drinkNameLabel.string = candidate.name;
    this.descLabel.string = describeDrink(candidate.element);
    this.poemLabel.string = `“${tags.poem}”`;
    this.recipeHintLabel.string = describeRecipe(candidate);
    this.statusLabel.string = describeBonus(record);
    showElementIcon(this.iconSpriteNode, candidate.element.id, this.node);
    // what has no recipe stands for itself
    this.showInputs(candidate.inputIds.length > 0 ? candidate.inputIds : [candidate.element.id]);
  }

  private showInputs(elementIds: readonly string[]): void {
    this.inputRow.destroyAllChildren();
    for (const [index, id] of elementIds.entries()) {
      if (index > 0) title(this.inputRow, { text: '+', size: 48, color: palette.pink });
      const ground = tile(this.inputRow, {
        name: 'Input',
        tone: findElement(id)?.category,
        width: INPUT_TILE,
        height: INPUT_TILE,
      });
      elementIcon(ground.node, { elementId: id, owner: this.node, size: INPUT_TILE - 28 });
    }
  }

  private refreshButtonsForClaimState(): void {
    const { record, freeRerollsLeft, adRerollsLeft } = this.fortune;
    const { claimed } = record;
    const needsAdvert = freeRerollsLeft === 0 && adRerollsLeft > 0;
    this.rerollButton.node.active = !claimed && !needsAdvert;
    this.rerollButton.setButtonInteractable(freeRerollsLeft > 0);
    setButtonText(this.rerollButton, freeRerollsLeft > 0 ? `免费换一签 (${freeRerollsLeft})` : '今日已换满');
    this.adRerollButton.node.active = !claimed && needsAdvert;
    this.adRerollButton.setButtonInteractable(canWatchAdverts());
    setButtonText(this.adRerollButton, `看广告换签 (${adRerollsLeft})`);

    const offersFill = claimed && canFillFortuneRecipe(this.fortune);
    this.quickFillButton.node.active = offersFill;
    this.claimButton.node.x = claimed && !offersFill ? 0 : FORTUNE_BUTTON_X;
    setButtonText(this.claimButton, claimed ? '今日已收签' : '收下好签');
    setButtonLook(this.claimButton, claimed ? 'plain' : 'main');
  }

  private handleReroll(): void {
    if (this.isAtRest) this.showReroll(rerollFortuneForFree(this.fortune));
  }

  private handleAdReroll(): void {
    if (!this.isAtRest) return;
    const { fortune } = this;
    const isPlaying = this.adverts.watch({
      placementId: getAdRuleInfo(FORTUNE_REROLL_AD).placementId,
      mayPlay: () => canRerollByAd(fortune),
      onWatched: () => this.showReroll(rerollFortuneAfterAd(fortune)),
      onFailed: (hasStarted) =>
        this.options.showTip(hasStarted ? '广告暂未完整观看，保留当前饮签~' : '广告暂未加载成功，保留当前饮签~'),
    });
    if (!isPlaying) this.populateFortuneData();
  }

  private showReroll(outcome: FortuneOutcome): void {
    if (outcome !== 'done') this.showRefusal(outcome);
    else if (!this.isDialogClosing) this.playRerollFlip();
  }

  private showRefusal(outcome: Exclude<FortuneOutcome, 'done'>): void {
    if (outcome === 'stale') this.populateFortuneData();
    else this.options.showTip(SAVE_FAILED_MESSAGE);
  }

  /** The card is filled anew while it stands on its edge. */
  private playRerollFlip(): void {
    const panel = this.panelNode!;
    stopTweensOf(panel);
    tween(panel)
      .to(0.1, { scaleX: 0.1, scaleY: 0.96 }, { easing: 'sineIn' })
      .call(() => this.populateFortuneData())
      .to(0.18, { scaleX: 1.03, scaleY: 1.02 }, { easing: 'backOut' })
      .to(0.08, { scaleX: 1, scaleY: 1 }, { easing: 'sineInOut' })
      .start();
  }

  private handleClaimAction(): void {
    const { record, candidate } = this.fortune;
    if (record.claimed) {
      this.closeDialog();
      return;
    }
    const outcome = claimFortune(this.fortune);
    if (outcome !== 'done') {
      this.showRefusal(outcome);
      return;
    }
    this.populateFortuneData();
    this.closeDialog(() => this.options.showTip(describeClaim(candidate!.name)));
  }

  private handleQuickFillClick(): void {
    const { candidate } = this.fortune;
    if (!candidate || this.isDialogClosing) return;
    this.closeDialog(() => this.options.onQuickFillRecipe(candidate.inputIds, candidate.name));
  }
}
