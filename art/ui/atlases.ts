import { type Frames, underFolder } from './Frame.ts';
import { bubbleFrames } from './frames/bubbles.ts';
import { buttonFrames } from './frames/buttons.ts';
import { cardFrames } from './frames/cards.ts';
import { controlFrames, seal } from './frames/controls.ts';
import { panelFrames } from './frames/panels.ts';
import { iconFrames, pictureOf } from './icons/iconFrames.ts';
import { categoryChip } from './icons/signs.ts';
import { energy, things } from './icons/things.ts';
import { album } from './scene/album.ts';
import { awning, post } from './scene/awning.ts';
import { cats } from './scene/cat.ts';
import { drawerFooter, drawerHeader } from './scene/drawer.ts';
import { counterBase, kitchen, shelfBottles } from './scene/kitchen.ts';
import { cloud, sky } from './scene/sky.ts';

const chips: Frames = {
  'chip-ingredient': categoryChip('ingredient'),
  'chip-seasoning': categoryChip('seasoning'),
  'chip-method': categoryChip('method'),
  'chip-flavor': categoryChip('flavor'),
  'chip-dish': categoryChip('dish'),
};

/** What the builders of the interface kit show. */
export const kitAtlas: Frames = {
  ...panelFrames,
  ...buttonFrames,
  ...cardFrames,
  ...controlFrames,
  ...bubbleFrames,
  ...chips,
  ...iconFrames(),
};

/** Pictures of the main bundle that have a path of their own. */
export const gamePictures: Frames = {
  'ui/common/currencies/icon_coin_copper': pictureOf(things.coin, 128),
  'ui/common/currencies/icon_hint_ticket': pictureOf(things['recipe-card'], 128),
  'ui/common/currencies/icon_energy': pictureOf(energy, 128),
  'ui/common/currencies/icon_fame': pictureOf(things.fame, 128),
  'ui/mainUI/MainUI1/icon_seal': seal,
  'ui/mainUI/board/sky': sky,
  'ui/mainUI/board/cloud': cloud,
  'ui/mainUI/board/kitchen': kitchen,
  'ui/mainUI/board/counter_base': counterBase,
  'ui/mainUI/board/shelf_bottles': shelfBottles,
  'ui/mainUI/board/awning': awning,
  'ui/mainUI/board/post': post,
  'ui/mainUI/board/drawer_header': drawerHeader,
  'ui/mainUI/board/drawer_footer': drawerFooter,
  ...underFolder('ui/collection', album),
  ...underFolder('ui/mainUI', cats),
};
