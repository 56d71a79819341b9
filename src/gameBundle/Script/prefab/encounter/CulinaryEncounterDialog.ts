import { type GameNode, type Label, type Sprite, tween } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import type { BaseButton } from '@loader/component/BaseButton';
import { unlessUnwritable } from '@loader/data/unlessUnwritable';
import { drawings, panelMotion, type Quality, setQuality, showBundlePicture } from '@loader/kit';
import type { CulinaryEncounterOption, CulinaryGrade, CulinaryPendingEncounter } from '@loader/model/culinaryRecords';
import { getPremiumAdvertOffer } from '@loader/service/encounter/advertOffers';
import { getCulinaryDayCount } from '@loader/service/encounter/dailyLimits';
import { GRADE_NAMES } from '@loader/service/encounter/effectTexts';
import { abandonCulinaryEncounter, getCulinaryEncounterDialogData } from '@loader/service/encounter/pendingFlow';
import { rewardNameOf } from '@loader/service/encounter/rewards';
import {
  type EncounterRefusal,
  resolveRewardToPay,
  settleCulinaryEncounterOption,
} from '@loader/service/encounter/settleEncounter';
import { canWatchAdverts } from '../commPre/AdvertPlayer';
import { showTip } from '../commPre/showTip';
import { CulinaryFlowDialog, RETRY_TIP } from './CulinaryFlowDialog';
import { requestCulinaryRewardDialogs } from './createCulinaryRewardDialogData';
import type { EncounterCard } from './EncounterCard';

const GRADE_RIBBONS: Readonly<Record<CulinaryGrade, Quality>> = { I: 2, II: 3, III: 4 };
const REFUSAL_TIPS: Readonly<Partial<Record<EncounterRefusal, string>>> = {
  ad_unavailable: '今日已达上限',
  invalid_reward: '奖励数据异常，请检查配置',
  storage_failed: RETRY_TIP,
};
const CHANGED_TIP = '奇遇状态已变化，请重新进入';
/** The most letters on a line. */
const STORY_LETTERS = 24;
const PREMIUM_LETTERS = 13;
/** The cards are dealt one after the other. */
const DEAL_STEP_SECONDS = 0.08;

/** Somebody comes by with a story and four offers, of which the player takes one. */
export class CulinaryEncounterDialog extends CulinaryFlowDialog {
  titleLabel!: Label;
  illustrationSprite!: Sprite;
  /** The ribbon with the grade's name. */
  gradeEffect!: GameNode;
  todayCountLabel!: Label;
  storyLabel!: Label;
  cards!: readonly EncounterCard[];
  premiumIconSprite!: Sprite;
  premiumTitleLabel!: Label;
  premiumDescLabel!: Label;
  premiumHintLabel!: Label;
  premiumButton!: BaseButton;

  private instanceId = '';

  protected present(): boolean {
    const encounter = getCulinaryEncounterDialogData();
    if (!encounter) return false;
    this.instanceId = encounter.instanceId;
    this.showStory(encounter);
    this.showFreeOptions(encounter.freeOptions);
    this.showPremiumOption(encounter.premiumOption);
    this.showDay();
    return true;
  }

  protected showDay(): void {
    const { count, limit } = getCulinaryDayCount();
    this.todayCountLabel.string = `今日奇遇 ${count}/${limit}`;
    const offer = canWatchAdverts() ? getPremiumAdvertOffer() : null;
    const refusal = offer?.reason === 'daily_limit' ? '今日已达上限' : '暂不可用';
    this.premiumButton.setButtonInteractable(offer?.canWatch ?? false);
    this.premiumHintLabel.string = offer?.canWatch ? offer.text : refusal;
  }

  protected hasFreeRewardLeft(): boolean {
    return getCulinaryEncounterDialogData() !== null;
  }

  protected abandon(): boolean {
    return abandonCulinaryEncounter(this.instanceId);
  }

  private showStory({ title, storyText, artKey, tierId }: CulinaryPendingEncounter): void {
    this.titleLabel.string = title;
    this.storyLabel.string = breakAtPauses(storyText, STORY_LETTERS);
    showBundlePicture(this.illustrationSprite, drawings.encounter(artKey));
    setQuality(this.gradeEffect, GRADE_RIBBONS[tierId], GRADE_NAMES[tierId]);
  }

  /** Elements go before coins; each card shows what it would pay now. */
  private showFreeOptions(options: readonly CulinaryEncounterOption[]): void {
    const offers = options.map((option) => ({ option, reward: resolveRewardToPay(option) }));
    const unlocks = offers.filter(({ reward }) => reward.effectType !== 'coins');
    const coins = offers.filter((offer) => !unlocks.includes(offer));
    [...unlocks, ...coins].forEach(({ option, reward }, index) => {
      const card = this.cards[index]!;
      card.show(reward, index - unlocks.length, this.node);
      card.button.registerClickCallback(() => {
        if (!this.adverts.isPlaying && !this.isDialogClosing) this.take(option);
      });
      card.node.scale = 0;
      const { seconds, easing } = panelMotion;
      tween(card.node)
        .delay((index + 1) * DEAL_STEP_SECONDS)
        .to(seconds, { scale: 1 }, { easing })
        .start();
    });
  }

  private showPremiumOption(option: CulinaryEncounterOption): void {
    const { reward } = option;
    showBundlePicture(this.premiumIconSprite, drawings.encounterIcon(reward.iconKey));
    this.premiumTitleLabel.string = rewardNameOf(reward);
    this.premiumDescLabel.string = breakAtPauses(reward.displayText, PREMIUM_LETTERS);
    this.premiumButton.registerClickCallback(() => this.watchAdvertFor(option));
  }

  private watchAdvertFor(option: CulinaryEncounterOption): void {
    const offer = getPremiumAdvertOffer();
    if (!offer?.canWatch) {
      this.showDay();
      return;
    }
    const onWatched = () => this.take(option, offer.limits);
    this.adverts.watch({ placementId: offer.placementId, onWatched, paysWhenGone: true });
  }

  /** After an advert the dialog may be gone by now. */
  private take({ optionId, optionType }: CulinaryEncounterOption, adLimit = 0): void {
    const result = unlessUnwritable('[CulinaryEncounterDialog] 奇遇结算失败', () =>
      settleCulinaryEncounterOption(this.instanceId, optionId, optionType, adLimit),
    );
    if (!result?.ok) {
      showTip(REFUSAL_TIPS[result?.reason ?? 'storage_failed'] ?? CHANGED_TIP);
      // The late advert of a dialog that was left before has paid it.
      if (!this.hasFreeRewardLeft()) this.finish();
      return;
    }
    if (!result.alreadySettled) requestCulinaryRewardDialogs([result.reward, ...result.bonusRewards]);
    this.finish();
  }
}
