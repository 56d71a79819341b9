import type { CardTone, ElementCategory } from './theme';

export type ButtonLook = 'main' | 'highlight' | 'plain' | 'rewarded';

/** '-small' below a height of 80. */
export type ButtonSize = '' | '-small';

export type EntranceColor = 'blue' | 'purple' | 'amber' | 'pink' | 'green';

/** Pictures of the interface kit; `showPicture` finds them by these names. */
export type PictureName =
  | `button-${ButtonLook | 'disabled'}${ButtonSize}`
  | `button-${ButtonLook}-pressed${ButtonSize}`
  | 'button-close'
  | 'button-plus'
  | 'button-round'
  | `entrance-${EntranceColor}`
  | 'price-button'
  | 'white'
  | 'panel'
  | 'panel-band'
  | 'corners'
  | 'title-plate'
  | `card-${CardTone}`
  | 'card-chosen'
  | 'card-ring'
  | 'glow'
  | 'tile'
  | 'tile-fill'
  | 'tile-dashed'
  | 'strip-dashed'
  | 'row'
  | 'row-done'
  | 'section'
  | 'inner-card'
  | 'tab'
  | 'tab-selected'
  | 'switch-on'
  | 'switch-off'
  | 'bar-track'
  | 'bar-pink'
  | 'bar-green'
  | 'dot'
  | 'badge'
  | 'badge-gain'
  | 'badge-new'
  | 'badge-count'
  | 'caption-plate'
  | `quality-${1 | 2 | 3 | 4}`
  | 'input'
  | 'bubble'
  | 'bubble-tail'
  | 'scroll-track'
  | 'scroll-handle'
  | 'night-plate'
  | 'tip-plate'
  | 'note-green'
  | 'note-amber'
  | 'slot-empty'
  | 'slot-filled'
  | 'sign-remove'
  | 'status-pill'
  | 'pedestal'
  | 'rays'
  | 'sparkle'
  | 'star-on'
  | 'star-off'
  | `chip-${ElementCategory}`
  | `icon-${IconName}`;

export const iconNames = [
  'coin',
  'recipe-card',
  'fame',
  'task',
  'encounter',
  'collection',
  'food-street',
  'daily-board',
  'settings',
  'sidebar-gift',
  'desktop',
  'subscribe',
  'opening-gift',
  'journal',
  'gift',
  'red-envelope',
  'music',
  'sound',
  'shake',
  'performance',
  'save',
  'reset',
  'advert',
  'share',
  'search',
  'idea',
  'all',
  'goal',
  'lock',
  'tick',
  'cross',
  'arrow',
  'unknown-cup',
  'hand',
] as const;

export type IconName = (typeof iconNames)[number];
