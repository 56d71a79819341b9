/*
 * Puts texts on four buttons and connects their clicks to settings and dialogs. Loading registers
 * the clicks but fills in only the ambient sound's text. The other texts come from showPeriod and
 * refreshPerkBanner, which have to be called whenever the period, the combos, the perks or the
 * advisors change. Nothing is cached here: each refresh and each tap asks the services again.
 */
import { Component } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { setButtonText } from '@loader/kit';
import {
  type AtmospherePeriod,
  cycleAtmosphereMode,
  getAtmosphereModeLabel,
  getSavedAtmosphereMode,
} from '@loader/service/ambience/AtmosphereTimePeriod';
import { isAmbientSoundOn, toggleAmbientSetting } from '@loader/service/ambience/ambientSound';
import { getActiveAdvisorSummaryText } from '@loader/service/journal/advisors';
import { getStreetRecord } from '@loader/service/street/openShops';
import { getFoodStreetMainPerkSummary } from '@loader/service/street/streetPerks';
import { evaluateStreetCombos } from '@loader/service/street/week/streetCombos';
import { openDialog } from '../../../commPre/openDialog';
import { showTip } from '../../../commPre/showTip';
import { PERK_CARD } from '../../income/FoodStreetPerkCard';
import { COMBO_VIEW } from '../../week/FoodStreetComboView';
import { describeComboPill, describePerks, summarizePerks } from './pillTexts';

/** The four small buttons at the lower left: time of day, ambient sound, the street's perks and its combos. */
export class StreetPills extends Component {
  modeButton!: BaseButton;
  ambientButton!: BaseButton;
  perkButton!: BaseButton;
  comboButton!: BaseButton;

  override onLoad(): void {
    // The click only moves the mode on. The button's text follows when showPeriod is called.
    this.modeButton.registerClickCallback(cycleAtmosphereMode);
    this.ambientButton.registerClickCallback(() => this.toggleAmbientSound());
    this.perkButton.registerClickCallback(() => this.openPerkCard());
    this.comboButton.registerClickCallback(() => this.openComboView());
    this.refreshAmbientLabel();
  }

  showPeriod(period: AtmospherePeriod): void {
    setButtonText(this.modeButton, getAtmosphereModeLabel(getSavedAtmosphereMode(), period));
  }

  refreshPerkBanner(): void {
    // One evaluation serves both buttons, so the percentage on the combo button agrees with the
    // one among the perks.
    const combos = evaluateStreetCombos(getStreetRecord());
    const perks = describePerks(
      getFoodStreetMainPerkSummary(),
      combos.cappedBonusPercent,
      getActiveAdvisorSummaryText(),
    );
    setButtonText(this.comboButton, describeComboPill(combos));
    // What follows the first dot goes on a second line.
    setButtonText(this.perkButton, perks.replace(' · ', '\n'));
  }

  private refreshAmbientLabel(): void {
    setButtonText(this.ambientButton, isAmbientSoundOn() ? '氛围音:开' : '氛围音:关');
  }

  /**
   * The setting has to change first, because refreshAmbientLabel reads it anew instead of being
   * told the result.
   */
  private toggleAmbientSound(): void {
    const isOn = toggleAmbientSetting();
    this.refreshAmbientLabel();
    showTip(isOn ? '已开启氛围白噪音~' : '已静音氛围白噪音');
  }

  private openComboView(): void {
    void openDialog(COMBO_VIEW, this.node.parent, (view) => view.show(), { layer: 'streetCombos' });
  }

  /**
   * The tip is put together at each tap, even if the card then opens, so it tells the perks and
   * advisors of that moment.
   */
  private openPerkCard(): void {
    void openDialog(PERK_CARD, this.node.parent, (card) => card.show(), {
      layer: 'streetPerks',
      missingTip: summarizePerks(getFoodStreetMainPerkSummary(), getActiveAdvisorSummaryText()),
    });
  }
}
