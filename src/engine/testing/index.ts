export type { PlayedSound } from './AudioRecorder';
export { pathOf } from './findNode';
export { type HeadlessGame, type HeadlessOptions, startHeadless } from './HeadlessGame';
export { SeededRandom } from './ManualClock';
