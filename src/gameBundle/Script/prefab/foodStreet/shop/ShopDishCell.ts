import { Component, type GameNode, type Graphics, type Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { findElement } from '@loader/service/shared/barTables';
import { getDishPopularity } from '@loader/service/street/menu/MenuCatalogue';
import type { SynergyStatus } from '@loader/service/street/menu/synergyTags';
import { breakLongName } from '../../commPre/breakLongName';
import { showElementIcon } from '../../commPre/elementIcons';

const SYNERGY_TAGS = {
  active: { text: '★已成羁绊', ground: '#E9FAEF', ink: '#177341' },
  ready: { text: '⚡可凑羁绊', ground: '#FFF6DC', ink: '#A85500' },
  partner_locked: { text: '羁绊饮品', ground: '#F3ECFF', ink: '#5E35B1' },
} as const;

export interface ShopDishCellData {
  dishId: string;
  isServed: boolean;
  synergyStatus: SynergyStatus | undefined;
  iconOwner: GameNode;
  onTap(): void;
}

/** A discovered drink that can go onto the menu. */
export class ShopDishCell extends Component {
  iconNode!: GameNode;
  nameLabel!: Label;
  popularityLabel!: Label;
  /** The ring and the word on a drink that is on this shop's menu. */
  markNode!: GameNode;
  synergyBadge!: Graphics;
  synergyLabel!: Label;
  button!: BaseButton;

  private drawnStatus: SynergyStatus | null = null;

  show({ dishId, isServed, synergyStatus, iconOwner, onTap }: ShopDishCellData): void {
    this.nameLabel.string = breakLongName(findElement(dishId)?.name || '未知饮品');
    this.popularityLabel.string = `+${getDishPopularity(dishId)}`;
    this.markNode.active = isServed;
    this.synergyBadge.node.active = synergyStatus !== undefined;
    if (synergyStatus && synergyStatus !== this.drawnStatus) this.drawSynergyTag(synergyStatus);
    this.button.registerClickCallback(onTap);
    showElementIcon(this.iconNode, dishId, iconOwner);
  }

  private drawSynergyTag(status: SynergyStatus): void {
    const { text, ground, ink } = SYNERGY_TAGS[status];
    const { width, height } = this.synergyBadge.node;
    this.drawnStatus = status;
    this.synergyLabel.string = text;
    this.synergyLabel.node.color = ink;
    Object.assign(this.synergyBadge, { fillColor: ground, strokeColor: ink });
    this.synergyBadge
      .clear()
      .roundRect(-width / 2, -height / 2, width, height, height / 2)
      .fill()
      .stroke();
  }
}
