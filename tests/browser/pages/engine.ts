import type { Scene } from '@engine';
import { ManualGame } from '../../../src/engine/host/ManualGame.ts';
import { drawing } from './drawing.ts';
import { list } from './list.ts';
import { moving } from './moving.ts';
import { typing } from './typing.ts';
import { webPage } from './webPage.ts';

const scenes: Record<string, () => Scene> = { drawing, list, moving, typing, webPage };

/** Shows the scene that the address names, without the game. */
const scene = scenes[new URLSearchParams(location.search).get('scene') ?? 'drawing']!;
Object.assign(window, { __game: await ManualGame.start(document.getElementById('game')!, { scene }) });
