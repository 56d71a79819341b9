import { engine, type GameNode, Graphics, tween } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameEvent } from '@loader/event/GameEvent';
import { box, palette, panelMotion, redDot, setTabSelected, tab } from '@loader/kit';
import { getCollectionBook } from '@loader/service/collection/CollectionBook';
import { collectionRedPointData } from '@loader/service/collection/CollectionRedPointData';
import { readPreference, writePreference } from '@loader/settings/devicePreferences';
import { StorageKey } from '@loader/settings/StorageKey';
import type { CollectionScrollList } from './CollectionScrollList';
import type { CollectionSubMenu } from './CollectionSubMenu';

const LAST_TYPE = StorageKey.Type.lastCollectionThemeTypeId;
/** A theme's page comes in from this far on the right. */
const PAGE_SLIDE = 30;
const ARROW = { strokeColor: palette.white, lineWidth: 8, lineCap: 'round', lineJoin: 'round' } as const;

/** The collection book: a tab for each type, showing its themes or, in their place, one theme's volumes. */
export class CollectionMain extends BaseDialog {
  categoryTabNode!: GameNode;
  themeList!: CollectionSubMenu;
  volumeList!: CollectionScrollList;

  private readonly tabs = new Map<string, GameNode>();
  private themeTypeId = '';

  override onLoad(): void {
    super.onLoad();
    this.themeList.onThemeClick = (themeId) => this.openTheme(themeId);
    this.addGlobalEvent(GameEvent.DISCOVERY_UPDATED, this.refresh);
    this.addGlobalEvent(GameEvent.COLLECTION_REWARD_CLAIMED, this.refresh);
  }

  /** Opens where the player last was. */
  show(): void {
    if (this.isDialogShown) return;
    const { types } = getCollectionBook();
    const lastId = readPreference(LAST_TYPE).trim();
    const type = types.find(({ id }) => id === lastId) ?? types[0];
    if (!type) {
      engine.log.error('[CollectionMain] 没有可显示的图鉴一级类型');
      this.node.destroy();
      return;
    }
    for (const { id, name } of types) this.tabs.set(id, this.makeTab(id, name));
    this.openType(type.id);
    this.showDialog();
  }

  private makeTab(id: string, text: string): GameNode {
    const name = `CategoryTab_${this.tabs.size}`;
    const button = tab(this.categoryTabNode, { name, text, width: 296, height: 88, size: 42 });
    button.registerClickCallback(() => this.selectType(id));
    const arrow = box(button.node, { name: 'back', x: -104, y: 2 }).addComponent(Graphics, ARROW);
    arrow.moveTo(7, 14).lineTo(-7, 0).lineTo(7, -14).stroke();
    redDot(button.node, { x: 138, y: 28 });
    return button.node;
  }

  /** The selected type's own tab leads back from a theme to all themes. */
  private selectType(themeTypeId: string): void {
    const isOther = themeTypeId !== this.themeTypeId;
    this.openType(themeTypeId);
    if (isOther) writePreference(LAST_TYPE, themeTypeId);
  }

  private openType(themeTypeId: string): void {
    this.themeTypeId = themeTypeId;
    this.volumeList.node.active = false;
    this.themeList.node.active = true;
    this.themeList.setThemeType(themeTypeId);
    this.showTabs();
  }

  private openTheme(themeId: string): void {
    if (getCollectionBook().getVolumesOf(themeId).length === 0) return;
    const { node } = this.volumeList;
    this.themeList.node.active = false;
    node.active = true;
    this.volumeList.setTheme(themeId);
    this.showTabs();
    node.x = PAGE_SLIDE;
    tween(node).to(panelMotion.seconds, { x: 0 }, { easing: 'cubicOut' }).start();
  }

  private refresh(): void {
    if (!this.isDialogShown) return;
    this.showTabs();
    if (this.themeList.node.active) this.themeList.refresh();
    else this.volumeList.refresh();
  }

  private showTabs(): void {
    for (const [id, tab] of this.tabs) {
      const isSelected = id === this.themeTypeId;
      setTabSelected(tab, isSelected);
      tab.getChildByName('back')!.active = isSelected && this.volumeList.node.active;
      tab.getChildByName('red')!.active = collectionRedPointData.hasCategoryTypeRedPoint(id);
    }
  }
}
