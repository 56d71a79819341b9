import { type Frames, underFolder } from './Frame.ts';
import { bubbleFrames, tailedBubble } from './frames/bubbles.ts';
import { buttonFrames, closeButton, highlightButton, plainButton, roundButton } from './frames/buttons.ts';
import { cardFrames } from './frames/cards.ts';
import { controlFrames, qualityFrames, redDot, seal, starOff, starOn, switchOff, switchOn } from './frames/controls.ts';
import { innerCard, inputTile, panel, panelFrames, plainRow, titlePlate } from './frames/panels.ts';
import { iconFrames, pictureOf } from './icons/iconFrames.ts';
import { categoryChip } from './icons/signs.ts';
import { things } from './icons/things.ts';
import { album } from './scene/album.ts';
import { awning, post } from './scene/awning.ts';
import { cats } from './scene/cat.ts';
import { drawerFooter, drawerHeader } from './scene/drawer.ts';
import { counterBase, kitchen } from './scene/kitchen.ts';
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

/** Atlases of the first bundle by path. */
export const loaderAtlases: Readonly<Record<string, Frames>> = {
  'ui/kit/kit': kitAtlas,
  'ui/firstUI/firstUI': { btn_9: closeButton },
};

/** Atlases of the main bundle by path; code asks for these frames by name. */
export const gameAtlases: Readonly<Record<string, Frames>> = {
  'ui/mainUI/MainUI1': {
    btn_3: plainButton,
    btn_3_1: highlightButton,
    btn_4: roundButton,
    icon_red: redDot,
    tips: tailedBubble,
    base_8: panel,
    base_7: titlePlate,
    base_4_1: plainRow,
    base_3: panel,
    'base_2-1': inputTile,
    base_5_5: qualityFrames[3]!,
    base_5_2: qualityFrames[1]!,
    inner_card: innerCard,
    icon_seal: seal,
    icon_sc: chips['chip-ingredient']!,
    icon_tw: chips['chip-seasoning']!,
    icon_zf: chips['chip-method']!,
    icon_fw: chips['chip-flavor']!,
    icon_cp: chips['chip-dish']!,
    icon_star: starOn,
    icon_star_1: starOff,
  },
  'ui/mainUI/merge': {
    tag_1_1: qualityFrames[0]!,
    tag_1_2: qualityFrames[1]!,
    tag_1_3: qualityFrames[2]!,
    tag_1_4: qualityFrames[3]!,
  },
  'ui/set/set': { btn_7: switchOn, btn_7_1: switchOff },
};

/** Pictures of the main bundle that have a path of their own. */
export const gamePictures: Frames = {
  'ui/common/currencies/icon_coin_copper': pictureOf(things.coin, 128),
  'ui/common/currencies/icon_hint_ticket': pictureOf(things['recipe-card'], 128),
  'ui/common/currencies/icon_energy': pictureOf(things.energy, 128),
  'ui/common/currencies/icon_fame': pictureOf(things.fame, 128),
  'ui/mainUI/MainUI1/icon_seal': seal,
  'ui/mainUI/board/sky': sky,
  'ui/mainUI/board/cloud': cloud,
  'ui/mainUI/board/kitchen': kitchen,
  'ui/mainUI/board/counter_base': counterBase,
  'ui/mainUI/board/awning': awning,
  'ui/mainUI/board/post': post,
  'ui/mainUI/board/drawer_header': drawerHeader,
  'ui/mainUI/board/drawer_footer': drawerFooter,
  ...underFolder('ui/collection', album),
  ...underFolder('ui/mainUI', cats),
};
