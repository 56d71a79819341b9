/*
 * Shows the cat while the day's bonus is still unclaimed, and pays it on a tap.
 * `ensureStreetCatPatrol` resets her body, switches the node on or off and starts the endless bob.
 * A tap stops the bob, claims the bonus and lets her hop and fade before the node goes off;
 * `isLeaving` blocks further taps until she is next shown.
 */
import { Component, calmSlowBeat, type GameNode, type Sprite, stopTweensOf, tween } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { showBundlePicture } from '@loader/kit';
import { getCatSpritePathForAccessory, perksOf } from '@loader/service/cat/catPerks';
import { loadCatState } from '@loader/service/cat/catState';
import { claimStreetPatrolBonus, hasStreetPatrolReadyToday } from '@loader/service/cat/streetPatrol';
import { showTip } from '../../commPre/showTip';

/** The shop cat, who sits on the bridge once a day and pays whoever finds her. */
export class StreetCatPatrol extends Component {
  button!: BaseButton;
  /** Bobs and hops inside the button, whose own scale belongs to its press. */
  body!: GameNode;
  catSprite!: Sprite;

  private isLeaving = false;

  /** Shows her if today's bonus is still to be had. */
  ensureStreetCatPatrol(): void {
    const { body } = this;
    const cat = loadCatState();
    stopTweensOf(body);
    // A farewell leaves the body at y 40, scale 0.6 and opacity 0, so without this reset she would
    // come back invisible.
    Object.assign(body, { y: 0, scale: 1, opacity: 255 });
    this.isLeaving = false;
    this.node.active = hasStreetPatrolReadyToday(cat);
    if (!this.node.active) return;
    showBundlePicture(this.catSprite, { path: getCatSpritePathForAccessory(perksOf(cat).accessoryId) });
    tween(body)
      .to(1.2, { y: 8, scaleX: 1.04, scaleY: 0.96 }, { easing: 'sineInOut' })
      .to(1.2, { y: -2, scaleX: 0.98, scaleY: 1.03 }, { easing: 'sineInOut' })
      .repeatForever()
      .onSlowBeat(calmSlowBeat)
      .start();
  }

  override onLoad(): void {
    this.button.registerClickCallback(() => this.handleStreetCatPatrolTap());
  }

  private handleStreetCatPatrolTap(): void {
    if (this.isLeaving) return;
    this.isLeaving = true;
    stopTweensOf(this.body);
    const hide = () => (this.node.active = false);
    // Claimed before the farewell, so an animation cut short costs the player nothing. If the
    // claim fails she goes at once, without a tip.
    const { ok, coins, fame } = claimStreetPatrolBonus();
    if (!ok) {
      hide();
      return;
    }
    showTip(`🐾 在街角偶遇巡街奶盖！获赠 +${coins} 金币、+${fame} 口碑与亲密度+1`);
    tween(this.body)
      .to(0.18, { y: 40, scale: 1.15 }, { easing: 'backOut' })
      .to(0.28, { opacity: 0, scale: 0.6 }, { easing: 'sineIn' })
      .call(hide)
      .start();
  }
}
