import { gunzipSync, strFromU8 } from 'fflate';

/** For browsers that cannot do it themselves, such as Safari before 16.4. The others never fetch it for that. */
export const gunzipJson = (file: Uint8Array): unknown => JSON.parse(strFromU8(gunzipSync(file)));
