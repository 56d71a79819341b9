import { Component, type Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { setButtonText } from '@loader/kit';
import { perksOf } from '@loader/service/cat/catPerks';
import type { ShopCatState } from '@loader/service/cat/catState';
import {
  formatMinutes,
  getRemainingEnergeticOutings,
  getTotalEnergeticQuota,
  isNextOutingShort,
} from '@loader/service/cat/outings';
import { isAnythingLeftToDiscover } from '@loader/service/shared/barPlayer';
import { canWatchAdverts } from '../../commPre/AdvertPlayer';
import type { DrinkPicker } from '../guest/DrinkPicker';

/** While she is at home: what she is to sniff, and the kind of outing that is next. */
export class SendOffSection extends Component {
  picker!: DrinkPicker;
  selectedDrinkLabel!: Label;
  sendBtn!: BaseButton;
  /** Take the send button's place when a treat is the better way. */
  strollBtn!: BaseButton;
  feedTreatBtn!: BaseButton;

  override onLoad(): void {
    this.picker.onChange = () => this.showSelectedDrink();
  }

  show(cat: ShopCatState): void {
    const left = getRemainingEnergeticOutings(cat);
    const { energeticDurationMs, strollDurationMs } = perksOf(cat);
    const slow = formatMinutes(strollDurationMs);
    const offersTreat = left === 0 && canWatchAdverts() && isAnythingLeftToDiscover();
    this.sendBtn.node.active = !offersTreat;
    this.strollBtn.node.active = offersTreat;
    this.feedTreatBtn.node.active = offersTreat;
    setButtonText(this.strollBtn, `自由溜达 (${slow}·灵感)`);
    if (left === 0) setButtonText(this.sendBtn, `自由溜达 (${slow}·灵感线索)`);
    else if (!isNextOutingShort(cat)) setButtonText(this.sendBtn, `派奶盖赏金寻宝 (剩${left}次 · ${slow})`);
    else {
      const quota = `${left}/${getTotalEnergeticQuota(cat)}`;
      setButtonText(this.sendBtn, `派奶盖元气寻宝 (今日 ${quota} · ${formatMinutes(energeticDurationMs)})`);
    }
    this.showSelectedDrink();
  }

  private showSelectedDrink(): void {
    const drink = this.picker.selectedDrink;
    this.selectedDrinkLabel.string = drink
      ? `给奶盖闻：【${drink.element.name}】（${drink.shortTag}）`
      : '请先选择一杯已解锁的饮品~';
  }
}
