import { BuildSettings } from '../common/BuildSettings';
import { GameDefine } from '../common/GameDefine';
import { ConfigManager } from '../config/ConfigManager';
import { GameDataManager } from '../data/GameDataManager';
import { SAVE_FAILED_MESSAGE, tryToStore } from '../data/tryChange';
import type { GetItemDialogItem } from '../event/DialogRequests';
import { EventManager } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { asList, asRecord, toNonNegativeInteger, toTrimmedText } from '../model/records';
import { Md5HashDriver } from '../net/Md5HashDriver';
import { WebRequestSigner } from '../net/WebRequestSigner';
import { XhrWebHttpClient } from '../net/XhrWebHttpClient';
import { SystemTimeManager } from '../time/SystemTimeManager';

/** Names this game at the gift service. */
export const GIFT_PRODUCT_CODE = 'KXGIF';

export interface GiftClaimResult {
  ok: boolean;
  /** Shown to the player either way. */
  message: string;
}

export type GiftClaimCallback = (result: GiftClaimResult) => void;

/** Redeems gift codes for one account at the gift service of the build. */
export class TapGiftClient {
  private static claiming = false;

  constructor(
    private readonly accountKey: string,
    private readonly productCode: string,
    private readonly credential: string,
  ) {}

  /** A code is spent before its gift has arrived: the game must not begin anew between the two. */
  static get isClaiming(): boolean {
    return TapGiftClient.claiming;
  }

  claimGift(code: string, callback?: GiftClaimCallback): void {
    void this.claim(code.trim()).then((result) => callback?.(result));
  }

  private async claim(code: string): Promise<GiftClaimResult> {
    if (!code) return { ok: false, message: '请输入礼包码' };
    if (!BuildSettings.GIFT_SERVER_BASE_URL || !this.credential) return { ok: false, message: '礼包兑换暂未开放' };
    if (TapGiftClient.claiming) return { ok: false, message: '正在兑换，请稍候' };
    TapGiftClient.claiming = true;
    try {
      const items = readGift(await this.redeem(code));
      if (items.length === 0) return { ok: false, message: '礼包内容为空' };
      const isStored = tryToStore(() => {
        for (const { id, count } of items) GameDataManager.instance.addCurrency(id, count);
        GameDataManager.instance.savePlayerState();
      });
      if (!isStored) return { ok: false, message: SAVE_FAILED_MESSAGE };
      EventManager.emit(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED, { data: { items } });
      return { ok: true, message: '兑换成功' };
    } catch {
      return { ok: false, message: '兑换失败，请检查礼包码或网络' };
    } finally {
      TapGiftClient.claiming = false;
    }
  }

  private redeem(code: string): Promise<unknown> {
    const body = new WebRequestSigner(this.credential, new Md5HashDriver()).signed({
      sdkID: this.accountKey,
      productCode: this.productCode,
      code,
      utc: SystemTimeManager.getNowSec(),
    });
    return new XhrWebHttpClient(BuildSettings.GIFT_SERVER_BASE_URL, 'Gift').post('/Gift/Claim', body);
  }
}

/** The currencies that a gift holds; what this game does not know is left out. */
function readGift(answer: unknown): GetItemDialogItem[] {
  const { items } = asRecord(answer);
  const known = new Set(
    ConfigManager.getGlobal()
      ?.tryGetTable('currencies')
      .map((row) => row.currency_id),
  );
  return asList(items)
    .map((item) => ({
      id: toTrimmedText(asRecord(item).currencyID),
      type: GameDefine.GetItemDialogItemType.Currency,
      count: toNonNegativeInteger(asRecord(item).amount),
    }))
    .filter((item) => known.has(item.id) && item.count > 0);
}
