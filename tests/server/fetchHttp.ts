/** The network for tests that run without a browser: the game's own does. */
export { browserHttp as fetchHttp } from '../../src/engine/host/browserHttp.ts';
