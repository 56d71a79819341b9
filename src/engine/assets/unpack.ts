import { loadCode } from '../core/assets/loadCode';

/** Reads a gzipped JSON file. */
export async function unpack<T>(file: Response): Promise<T> {
  if ('DecompressionStream' in globalThis) {
    // biome-ignore lint/style/noRestrictedGlobals: only used where it exists
    return new Response(file.body!.pipeThrough(new DecompressionStream('gzip'))).json();
  }
  const { gunzipJson } = await loadCode('launch', () => import('./gunzipJson'));
  return gunzipJson(new Uint8Array(await file.arrayBuffer())) as T;
}
