import { Component, engine, type GameNode } from '@engine';
import { inRows } from '@loader/common/inRows';
import { getCollectionBook } from '@loader/service/collection/CollectionBook';
import { CollectionRewardService, isThemeComplete } from '@loader/service/collection/CollectionRewardService';
import type { ListScrollView } from '../../comScrollView/ListScrollView';
import { announceClaim } from './announceClaim';
import { type CollectionThemeRowData, THEMES_IN_ROW } from './CollectionSubMenuItem';
import type { RewardHeader } from './RewardHeader';

/** The themes of one type, and the reward for all of them. */
export class CollectionSubMenu extends Component {
  header!: RewardHeader;
  scroll!: ListScrollView;
  /** The dialog, which keeps the pictures loaded. */
  iconOwner!: GameNode;
  onThemeClick: (themeId: string) => void = () => {};

  private readonly rewardService = new CollectionRewardService();
  private themeTypeId = '';
  private rows: readonly CollectionThemeRowData[] = [];

  override onLoad(): void {
    this.scroll.switchFrameLoad(false);
    this.scroll.init({ getListData: () => this.rows });
    this.header.awardButton.registerClickCallback(() => void this.claim());
  }

  /** The same type again keeps its place in the list. */
  setThemeType(themeTypeId: string): void {
    const isOther = themeTypeId !== this.themeTypeId;
    this.themeTypeId = themeTypeId;
    if (isOther) {
      const { iconOwner, onThemeClick } = this;
      const themes = getCollectionBook().getThemesOf(themeTypeId);
      if (themes.length === 0) engine.log.warn(`[CollectionSubMenu] 一级类型没有启用主题: ${themeTypeId}`);
      this.rows = inRows(themes, THEMES_IN_ROW).map((row) => ({ themes: row, iconOwner, onThemeClick }));
      this.scroll.reload();
    } else this.scroll.refresh();
    this.showHeader();
  }

  refresh(): void {
    this.setThemeType(this.themeTypeId);
  }

  private showHeader(): void {
    const themes = getCollectionBook().getThemesOf(this.themeTypeId);
    const reward = this.rewardService.getCategoryState(this.themeTypeId);
    this.header.show({
      title: themes.find(({ typeName }) => typeName)?.typeName ?? this.themeTypeId,
      detail: (reward?.displayText ?? '').replace('，', '，\n'),
      done: themes.filter(({ id }) => isThemeComplete(id)).length,
      total: themes.length,
      reward,
      claimText: '领 取',
    });
  }

  private async claim(): Promise<void> {
    announceClaim(await this.rewardService.claimCategory(this.themeTypeId), '分类');
  }
}
