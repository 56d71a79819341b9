import { Component, type GameNode, type Label, type ProgressBar } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { setButtonText, setClaimable, setProgress } from '@loader/kit';
import type { CollectionCategoryState } from '@loader/service/collection/CollectionRewardService';

export interface RewardHeaderData {
  title: string;
  detail: string;
  done: number;
  total: number;
  /** Null hides the reward. */
  reward: CollectionCategoryState | null;
  /** Caption of the button when there is something to fetch. */
  claimText: string;
}

/** What a page of the book is about, how far it is filled and what it pays. */
export class RewardHeader extends Component {
  titleLabel!: Label;
  detailLabel!: Label;
  progressBar!: ProgressBar;
  awardButton!: BaseButton;
  /** In place of the button once the reward has been paid. */
  fullMarkNode!: GameNode;

  show({ title, detail, done, total, reward, claimText }: RewardHeaderData): void {
    this.titleLabel.string = title;
    this.detailLabel.string = detail;
    setProgress(this.progressBar, total > 0 ? done / total : 0);
    this.fullMarkNode.active = reward?.isClaimed ?? false;
    const { awardButton } = this;
    awardButton.node.active = reward !== null && !reward.isClaimed;
    awardButton.setButtonInteractable(reward?.isClaimable ?? false);
    setClaimable(awardButton.node, reward?.isClaimable ?? false);
    setButtonText(awardButton, reward?.isClaimable ? claimText : `进度${done}/${total}`);
  }
}
