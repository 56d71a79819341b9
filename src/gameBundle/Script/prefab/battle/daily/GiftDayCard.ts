import { type Color, Component, type GameNode, type Label } from '@engine';
import { palette, rowGround } from '@loader/kit';

/** Deeper than the headings' pink, to be read at this size. */
const FEATURED_COLOR = '#E23C74';
const NIGHT_COLORS = { reward: '#FFE795', claimed: '#A8F0C6', waiting: '#FFD868', later: palette.white };
const DAY_COLORS = { reward: palette.ink, claimed: palette.green, waiting: palette.amber, later: palette.muted };

export interface GiftDay {
  reward: string;
  state: string;
  stage: 'claimed' | 'waiting' | 'later';
  isFeatured?: boolean;
}

/** One login day of the opening gift or of the legacy gift. */
export class GiftDayCard extends Component {
  rewardLabel!: Label;
  stateLabel!: Label;
  glow!: GameNode;
  isOnNightSky = false;

  show({ reward, state, stage, isFeatured = false }: GiftDay): void {
    const colors: Record<string, Color> = this.isOnNightSky ? NIGHT_COLORS : DAY_COLORS;
    const isClaimed = stage === 'claimed';
    const openColor = isFeatured && !this.isOnNightSky ? FEATURED_COLOR : colors.reward!;
    if (!this.isOnNightSky) rowGround(this.node, isClaimed);
    this.rewardLabel.string = reward;
    this.rewardLabel.node.color = isClaimed ? colors.claimed! : openColor;
    this.stateLabel.string = state;
    this.stateLabel.node.color = colors[stage]!;
    this.glow.active = isFeatured;
  }
}
