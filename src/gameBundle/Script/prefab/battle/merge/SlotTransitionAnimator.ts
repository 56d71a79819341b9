import { GameNode, type Point, Sprite, type SpriteFrame, tween } from '@engine';
import { overlayOf } from '../../commPre/overlayOf';

/** Look of an element on its way to or from a slot. */
export interface SlotFlight {
  /** The element's picture; without one nothing flies and the flight is over at once. */
  spriteFrame: SpriteFrame | null;
  /** Where the element lies when it is in the slot. */
  slotIcon: GameNode;
  /** Runs once, at the end or when the flight is cut off. */
  onComplete: () => void;
}

/** Slots and cards take no touch during a flight, so it ends before a quick thumb comes down again. */
const ARRIVAL_SECONDS = 0.16;
const ARC_HEIGHT = 110;
const REMOVAL_SECONDS = 0.16;
const REMOVAL_DROP = 210;
const SQUASH_SECONDS = 0.12;

/** Elements flying into the slots and out of them, above everything else on the screen. */
export const SlotTransitionAnimator = {
  /** In an arc from where it was tapped into the slot. */
  playElementToSlotAnimation({ spriteFrame, slotIcon, onComplete }: SlotFlight, from: Point): void {
    const icon = flyIcon('element_to_slot_fly_icon', spriteFrame, slotIcon, from);
    if (!icon) {
      onComplete();
      return;
    }
    const to = icon.parent!.worldToLocal(slotIcon.worldPosition());
    const way = { x: to.x - icon.x, y: to.y - icon.y };
    const half = ARRIVAL_SECONDS / 2;
    const growing = tween(icon)
      .to(half, { scale: 1.28 }, { easing: 'sineOut' })
      .to(half, { scale: 0.96 }, { easing: 'sineIn' });
    const flight = tween(icon).parallel(
      tween(icon).jump(ARRIVAL_SECONDS, way, ARC_HEIGHT, { easing: 'quadInOut' }),
      growing,
    );
    endFlight(icon, flight, onComplete);
  },

  /** The slot gives way under what lands in it. */
  playSlotReceiveAnimation(slot: GameNode): void {
    tween(slot)
      .to(SQUASH_SECONDS / 2, { scaleX: 1.1, scaleY: 0.88 }, { easing: 'quadOut' })
      .to(SQUASH_SECONDS / 2, { scaleX: 0.96, scaleY: 1.05 }, { easing: 'sineInOut' })
      .to(SQUASH_SECONDS, { scale: 1 }, { easing: 'backOut' })
      .start();
  },

  /** A small hop out of the slot, and down to the other elements. */
  playSlotRemoveAnimation({ spriteFrame, slotIcon, onComplete }: SlotFlight): void {
    const icon = flyIcon('slot_remove_fly_icon', spriteFrame, slotIcon, slotIcon.worldPosition());
    if (!icon) {
      onComplete();
      return;
    }
    const away = { x: icon.x < 0 ? 36 : -36, y: -REMOVAL_DROP };
    const flight = tween(icon).parallel(
      tween(icon).jump(REMOVAL_SECONDS, away, 70, { easing: 'sineIn' }),
      tween(icon).to(REMOVAL_SECONDS, { scale: 0.4, opacity: 0, angle: away.x }, { easing: 'quadIn' }),
    );
    endFlight(icon, flight, onComplete);
  },
};

function flyIcon(name: string, spriteFrame: SpriteFrame | null, slotIcon: GameNode, at: Point): GameNode | null {
  const overlay = overlayOf(slotIcon);
  if (!spriteFrame || !overlay) return null;
  const { width, height } = slotIcon;
  const icon = overlay.addChild(new GameNode(name, { ...overlay.worldToLocal(at), width, height }));
  icon.addComponent(Sprite, { spriteFrame, fit: 'contain' });
  return icon;
}

function endFlight(icon: GameNode, flight: ReturnType<typeof tween<GameNode>>, onComplete: () => void): void {
  void flight
    .start()
    .finished()
    .then(() => {
      icon.destroy();
      onComplete();
    });
}
