import type { Prefab } from '@engine';

export { default as buildMainScene } from './scene/main';

/** Every prefab of the bundle by its file. */
export const prefabs = import.meta.glob<Prefab>(['./prefab/**/*.ts', '!./prefab/**/parts/*', '!**/*.test.ts'], {
  eager: true,
  import: 'default',
});
