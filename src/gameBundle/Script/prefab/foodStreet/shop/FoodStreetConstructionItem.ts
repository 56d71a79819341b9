import { Component, type GameNode, type Label, type ProgressBar, type RichText, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import {
  type CardTone,
  coloredText,
  drawings,
  palette,
  rowGround,
  setCardTone,
  setProgress,
  showBundlePicture,
} from '@loader/kit';
import type { ProjectState } from '@loader/service/street/projects';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import { pop } from '../../commPre/moves';

const POP_FROM_SCALE = 1.35;
/** The grounds of the projects' pictures, in turn. */
const TILE_TONES: readonly CardTone[] = ['method', 'ingredient', 'flavor'];

export interface ProjectRowData {
  project: ProjectState;
  /** What the next level adds to the shop's fame per hour, not rounded. */
  hourlyGain: number;
  /** Answers whether the level was bought. */
  onUpgrade(): boolean;
  /** A tap on the grey button. */
  onRefused(): void;
}

/** One construction project. */
export class FoodStreetConstructionItem extends Component implements ListItemView<ProjectRowData> {
  ground!: GameNode;
  facilityTile!: Sprite;
  facilityIcon!: Sprite;
  facilityNameLabel!: Label;
  levelLabel!: Label;
  levelProgressBar!: ProgressBar;
  currentBonusLabel!: RichText;
  nextBonusLabel!: Label;
  costNode!: GameNode;
  costLabel!: Label;
  /** In place of the cost, at the cap. */
  doneSign!: GameNode;
  upgradeButton!: BaseButton;

  initItem({ data, dataIndex }: ListItem<ProjectRowData>): void {
    if (!data) return;
    const { row, level, cap, bonusBp, nextCost, canUpgrade } = data.project;
    const isAtCap = nextCost === null;
    rowGround(this.ground, isAtCap);
    setCardTone(this.facilityTile, TILE_TONES[dataIndex % TILE_TONES.length]!);
    showBundlePicture(this.facilityIcon, drawings.street(row.icon));
    this.facilityNameLabel.string = row.project_name;
    this.levelLabel.string = `等级 ${level}/${cap}`;
    this.levelLabel.node.color = isAtCap ? palette.green : palette.ink;
    setProgress(this.levelProgressBar, cap > 0 ? Math.min(1, level / cap) : 0, isAtCap);
    const bonus = coloredText(`+${bonusBp / 100}%`, palette.green);
    this.currentBonusLabel.string = `<b>当前经营加成 ${bonus}</b>`;
    this.nextBonusLabel.string = isAtCap ? '' : describeGain(data.hourlyGain);
    this.doneSign.active = isAtCap;
    this.costNode.active = !isAtCap;
    this.costLabel.string = String(nextCost ?? '');
    this.costLabel.node.color = canUpgrade ? palette.ink : palette.pink;
    this.upgradeButton.interactable = canUpgrade;
    this.upgradeButton.registerClickCallback(() => {
      if (data.onUpgrade()) pop(this.facilityIcon.node, POP_FROM_SCALE);
    });
    this.upgradeButton.registerDisabledClickCallback(data.onRefused);
  }
}

/** Every level adds to what the drinks earn, so a shop without any gains nothing yet. */
function describeGain(hourlyGain: number): string {
  return `升级后每小时 +${Math.round(hourlyGain * 10) / 10}${hourlyGain > 0 ? '' : '（先上架饮品）'}`;
}
