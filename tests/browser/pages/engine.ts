import type { Scene } from '@engine';
import { ManualGame } from '../../../src/engine/host/ManualGame';
import { drawing } from './drawing';
import { list } from './list';
import { moving } from './moving';
import { typing } from './typing';
import { webPage } from './webPage';

const scenes: Record<string, () => Scene> = { drawing, list, moving, typing, webPage };

/** Shows the scene that the address names, without the game. */
const scene = scenes[new URLSearchParams(location.search).get('scene') ?? 'drawing']!;
Object.assign(window, { __game: await ManualGame.start(document.getElementById('game')!, { scene }) });
