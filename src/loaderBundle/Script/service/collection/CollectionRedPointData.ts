import { getCollectionBook } from './CollectionBook';
import { CollectionRewardService } from './CollectionRewardService';

/** Where in the collection book a reward waits to be claimed. */
export class CollectionRedPointData {
  private readonly rewards = new CollectionRewardService();

  hasThemeRedPoint(themeId: string): boolean {
    const volumes = getCollectionBook().getVolumesOf(themeId);
    return volumes.some(({ id }) => this.rewards.getGroupState(themeId, id)?.isClaimable);
  }

  hasCategoryTypeRedPoint(themeTypeId: string): boolean {
    if (this.rewards.getCategoryState(themeTypeId)?.isClaimable) return true;
    const themes = getCollectionBook().getThemesOf(themeTypeId);
    return themes.some(({ id }) => this.hasThemeRedPoint(id));
  }

  hasEntryRedPoint(): boolean {
    return getCollectionBook().types.some(({ id }) => this.hasCategoryTypeRedPoint(id));
  }
}

export const collectionRedPointData = new CollectionRedPointData();
