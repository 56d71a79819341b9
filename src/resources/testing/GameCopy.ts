interface LoadedModule {
  promise?: Promise<unknown>;
  exports?: unknown;
  evaluated: boolean;
}

const NOT_LOADED: LoadedModule = { promise: undefined, exports: undefined, evaluated: false };
const IS_GAME_CODE = /\/(src|tests)\//;

/** The test runner's own table, which `vi.resetModules` empties as well. */
const runner = globalThis as unknown as {
  __vitest_worker__: { evaluatedModules: { idToModuleMap: Map<string, LoadedModule> } };
};

/**
 * The whole code of the game once more, so that two games run in one test and share nothing, as on two devices. A game
 * loads some of its code while it runs: `use` says which copy gets it.
 */
export class GameCopy {
  private static inUse: GameCopy | null = null;
  private readonly modules = new Map<string, LoadedModule>();

  static async load() {
    const copy = new GameCopy();
    copy.use();
    const { OwnDevice } = await import('./OwnDevice');
    OwnDevice.copy = copy;
    return OwnDevice;
  }

  use(): void {
    if (GameCopy.inUse === this) return;
    for (const [path, module] of runner.__vitest_worker__.evaluatedModules.idToModuleMap) {
      if (!IS_GAME_CODE.test(path) || path.includes('/node_modules/')) continue;
      const { promise, exports, evaluated } = module;
      GameCopy.inUse?.modules.set(path, { promise, exports, evaluated });
      Object.assign(module, this.modules.get(path) ?? NOT_LOADED);
    }
    GameCopy.inUse = this;
  }
}
