/*
 * Fills one panel in either of two modes: the ways to gain a currency, drawn from a
 * `ResourceSupplementService`, or a single advert named by its reward id. `supplements` decides
 * the mode: while it is set, the balance and its options are shown, and while it is null,
 * `adRewardId` counts. A tapped row leads to an exchange, a share or an advert, and after a
 * successful claim or purchase the rows are built anew. In between, a timer refreshes the existing
 * rows each second, and global events renew the balance and the day's quotas.
 */
import { engine, type GameNode, type Label } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { BaseDialog } from '@loader/component/BaseDialog';
import type { AdRewardRuleRow } from '@loader/config/ConfigTypes';
import { GameDataManager } from '@loader/data/GameDataManager';
import { unlessUnwritable } from '@loader/data/unlessUnwritable';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf, fitPanel } from '@loader/kit';
import {
  CULINARY_DAILY_LIMIT_AD_REWARD_ID,
  canPurchaseCulinaryDailyLimit,
} from '@loader/service/encounter/dailyLimits';
import {
  type AdRewardAmountCalculator,
  ResourceSupplementService,
  type SupplementRefusal,
  type SupplementResult,
} from '@loader/service/supplement/ResourceSupplementService';
import { buildSpecifiedAdRewardOption, claimSpecifiedAdReward } from '@loader/service/supplement/specifiedAdReward';
import GameUtil from '@loader/util/GameUtil';
import { AdvertPlayer } from '../../commPre/AdvertPlayer';
import { currencyItem, requestRewardDialog } from '../../commPre/requestRewardDialog';
import { showTip } from '../../commPre/showTip';
import { describeSupplementOption, type SupplementOptionView } from './describeSupplementOption';
import { ResourceSupplementOptionItem } from './ResourceSupplementOptionItem';

/**
 * Half an hour. Only a claim after a share hands this on; a claim after an advert hands on an
 * amount instead.
 */
const SHARE_COOLDOWN_SECONDS = 1800;
const CLAIM_FAILED = '领取广告奖励失败';
const ON_ADVERT_FAILURE = {
  onFailed: () => showTip('广告暂未加载成功，请稍后再试'),
  failureLog: '[ResourceSupplementDialog] 播放广告失败',
};
/**
 * The Record type makes the compiler ask for a text for each refusal. The one for
 * `insufficient_currency` is seen only when the result names no cost currency, as `exchange`
 * otherwise turns the dialog to that currency.
 */
const REFUSALS: Readonly<Record<SupplementRefusal, string>> = {
  insufficient_currency: '金币不足',
  invalid_config: '购买配置异常',
  unavailable: '当前购买不可用',
  cooldown: '购买冷却中，请稍后再试',
  daily_limit: '今日购买次数已用完',
};
/** Space of the panel above and below its content. */
const PANEL_TOP = 92;
const PANEL_BOTTOM = 56;

/** The ways to get more of a currency that has run short, or one advert alone that raises the day's encounters. */
export class ResourceSupplementDialog extends BaseDialog {
  /** Balance and options, one below the other. */
  content!: GameNode;
  titleLabel!: Label;
  currentIcon!: GameNode;
  currentCountLabel!: Label;
  optionListNode!: GameNode;
  /** Copied for each option. */
  optionItemTemplate!: GameNode;
  emptyLabel!: Label;

  private supplements: ResourceSupplementService | null = null;
  /** The advert that is offered by itself, while there are no `supplements`. */
  private adRewardId = '';
  private readonly adverts = new AdvertPlayer(this);
  /**
   * Replaced as a whole by `showRows`, so that the second timer does not reach rows that have been
   * destroyed.
   */
  private rows: ResourceSupplementOptionItem[] = [];

  override onLoad(): void {
    super.onLoad();
    // These callbacks do nothing before one of the show methods has chosen a mode: `showBalance`
    // and `showNewQuotas` return early, and `rows` is still empty.
    this.addGlobalEvent(GameEvent.PLAYER_CURRENCY_CHANGED, this.showBalance);
    this.addGlobalEvent(GameEvent.TIME_DAILY_REFRESHED, this.showNewQuotas);
    this.addSecondTimerCallback(() => this.rows.forEach((row) => void row.refreshState()));
  }

  /** Adverts of a feature, such as the food street's, pay what `calculateAmount` answers. */
  showForCurrency(currencyId: string, calculateAmount?: AdRewardAmountCalculator): void {
    const id = currencyId.trim();
    const config = AppRuntime.getConfigRuntime();
    const currency = config.gameplayConfigRepo.getCurrencyById(id);
    if (!currency) {
      showTip('不支持的资源类型');
      // `exchange` can lead here while the dialog is open for another currency. Then it stays as
      // it was; only a dialog that has never been shown is removed.
      if (!this.isDialogShown) this.node.destroy();
      return;
    }
    this.supplements = new ResourceSupplementService(config, GameDataManager.instance, id, calculateAmount);
    this.titleLabel.string = currency.currency_name;
    // Switched on again, since `showSpecifiedAdvert` hides the icon and may hide the balance line.
    this.currentIcon.active = true;
    this.currentCountLabel.node.parent!.active = true;
    GameUtil.loadCurrencyIcon(id, this.node, this.currentIcon);
    this.showBalance();
    this.showOptions();
    this.showDialog();
  }

  /** Offers one advert by itself. */
  showForAdReward(adRewardId: string): void {
    const id = adRewardId.trim();
    if (!id) {
      showTip('广告奖励配置异常');
      if (!this.isDialogShown) this.node.destroy();
      return;
    }
    // Has to be cleared, or a currency change would write a balance over the day's count, which
    // uses the same label.
    this.supplements = null;
    this.adRewardId = id;
    this.showSpecifiedAdvert(id);
    this.showDialog();
  }

  /**
   * `supplements` is asked first because `showForCurrency` leaves an earlier `adRewardId` in
   * place.
   */
  private showNewQuotas(): void {
    if (this.supplements) this.showOptions();
    else if (this.adRewardId) this.showSpecifiedAdvert(this.adRewardId);
  }

  private showSpecifiedAdvert(id: string): void {
    const config = AppRuntime.getConfigRuntime();
    const rule = config.gameplayConfigRepo.getAdRewardRuleById(id);
    const option = buildSpecifiedAdRewardOption(config, rule);
    // The empty currency id keeps the description from being the one for coins, and later makes
    // the row show the encounter icon.
    const view = option && describeSupplementOption(config, '', option);
    if (!view) engine.log.error(`[ResourceSupplementDialog] 指定广告奖励配置不可用：${id}`);
    this.titleLabel.string =
      id === CULINARY_DAILY_LIMIT_AD_REWARD_ID ? '奇遇次数补充' : rule?.reward_name || '资源补充';
    this.currentIcon.active = false;
    this.currentCountLabel.node.parent!.active = view !== null;
    // The count is capped at the limit, so 4 uses with a limit of 3 read 3/3.
    if (view)
      this.currentCountLabel.string = `今日已购买：${Math.min(view.option.usedCount, view.dailyLimit)}/${view.dailyLimit}`;
    this.showRows(view ? [view] : [], '', '广告奖励配置暂不可用', () => rule && this.watchSpecifiedAdvert(rule));
  }

  /**
   * `mayPlay` passes the limit check to the advert player, and the reward is claimed only after
   * `onWatched`. A claim that yields no amount leaves tip and rows alone; otherwise the rows are
   * rebuilt to show the new count.
   */
  private watchSpecifiedAdvert(rule: AdRewardRuleRow): void {
    this.adverts.watch({
      placementId: rule.placement_id,
      mayPlay: () => canPurchaseCulinaryDailyLimit(rule),
      onWatched: () => {
        const amount = attempt(CLAIM_FAILED, () => claimSpecifiedAdReward(rule));
        if (!amount) return;
        showTip(`今日奇遇次数上限 +${amount}`);
        this.showSpecifiedAdvert(rule.ad_reward_id);
      },
      ...ON_ADVERT_FAILURE,
    });
  }

  /**
   * Without `supplements` the label holds the day's purchases and must not be overwritten.
   */
  private showBalance(): void {
    if (!this.supplements) return;
    const amount = GameDataManager.instance.getCurrency(this.supplements.currencyId);
    this.currentCountLabel.string = `当前拥有：${amount}`;
  }

  private showOptions(): void {
    const { supplements } = this;
    if (!supplements) return;
    const { currencyId } = supplements;
    const config = AppRuntime.getConfigRuntime();
    // Binds the rows to the service they were built from. Reading `this.supplements` at the time
    // of the tap or the claim could give another currency's service, or null.
    const take = (view: SupplementOptionView) => this.take(view, supplements);
    try {
      // An option whose rule is not found is described as null and dropped here, so the other
      // options still appear.
      const views = supplements
        .buildOptions()
        .flatMap((option) => describeSupplementOption(config, currencyId, option) ?? []);
      this.showRows(views, currencyId, '暂无可用获取方式', take);
    } catch (error) {
      // One failing option empties the whole list, but the dialog stays usable and says that the
      // configuration is unavailable.
      engine.log.warn('[ResourceSupplementDialog] 刷新资源来源失败', error);
      this.titleLabel.string = '资源补充';
      this.showRows([], currencyId, '资源配置暂不可用', take);
    }
  }

  private showRows(
    views: readonly SupplementOptionView[],
    currencyId: string,
    emptyText: string,
    take: (view: SupplementOptionView) => void,
  ): void {
    this.optionListNode.destroyAllChildren();
    this.rows = views.map((view) => {
      const node = this.optionListNode.addChild(this.optionItemTemplate.clone());
      // The clone is switched on by itself, so the template can stay hidden.
      node.active = true;
      const row = componentOf(node, ResourceSupplementOptionItem);
      // Rows are destroyed at each rebuild while the dialog's node stays, so the node is handed on
      // as the owner of the icons.
      row.show(view, currencyId, this.node, () => take(view));
      return row;
    });
    this.emptyLabel.string = emptyText;
    this.emptyLabel.node.active = views.length === 0;
    // Comes last, when the rows and the empty text that the panel has to fit are settled.
    fitPanel(this.panelNode!, this.content, PANEL_TOP, PANEL_BOTTOM);
  }

  /** The offer holds as it was tapped, also when the dialog has turned to another currency before the advert ends. */
  private take({ option, way }: SupplementOptionView, supplements: ResourceSupplementService): void {
    const { platform } = PlatformManager.instance;
    const { id, displayRewardAmount: amount } = option;
    if (way === 'exchange') {
      this.exchange(id, supplements);
    } else if (way === 'share') {
      // The answer is of unknown type, and only a strict `true` counts as shared. Anything else
      // ends without a claim or a tip.
      platform.callUnique('share', (isShared: unknown) => {
        if (isShared === true)
          this.claim(() => supplements.claimAdReward(id, { cooldownSeconds: SHARE_COOLDOWN_SECONDS }));
      });
    } else {
      const placementId = AppRuntime.getConfigRuntime().gameplayConfigRepo.getAdRewardRuleById(id)?.placement_id;
      this.adverts.watch({
        placementId: placementId ?? '',
        // Claims the amount that stood on the tapped row, not one worked out again after the
        // advert.
        onWatched: () => this.claim(() => supplements.claimAdReward(id, { amount })),
        ...ON_ADVERT_FAILURE,
      });
    }
  }

  private exchange(purchaseId: string, supplements: ResourceSupplementService): void {
    // There are three outcomes: no result at all, a success, or a refusal with its reason. Each
    // ends in a tip, a reward or a change of currency.
    const result = attempt('购买资源失败', () => supplements.purchaseCurrency(purchaseId));
    if (!result) showTip('购买失败，请稍后再试');
    else if (result.ok) this.showReward(result);
    else if (result.reason === 'insufficient_currency' && result.costCurrencyId) {
      // The player sees at once how to get what is short.
      this.showForCurrency(result.costCurrencyId);
    } else {
      showTip(REFUSALS[result.reason]);
      // A refusal such as a used-up limit can mean that the rows are out of date, so they are
      // built again.
      this.showOptions();
    }
  }

  /** Nothing is paid once the dialog has gone. */
  private claim(settle: () => SupplementResult): void {
    // `settle` is not even called on a destroyed dialog, since the check comes before the claim
    // and not after it.
    const result = this.isValid ? attempt(CLAIM_FAILED, settle) : null;
    if (result?.ok) this.showReward(result);
  }

  /**
   * The reward is named by the result, while the rows are rebuilt for the currency now shown. The
   * two differ when the dialog has changed currency during an advert.
   */
  private showReward({ currencyId, amount }: { currencyId: string; amount: number }): void {
    requestRewardDialog({ items: [currencyItem(currencyId, amount)] });
    this.showOptions();
  }
}

/**
 * Puts the dialog's name before the warning. Callers treat an empty answer as a failure.
 */
const attempt = <T>(warning: string, settle: () => T) =>
  unlessUnwritable(`[ResourceSupplementDialog] ${warning}`, settle);
