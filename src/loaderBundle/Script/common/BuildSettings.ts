const env = import.meta.env;

/**
 * What differs from build to build, taken from the build's environment. Secrets are empty in the repository and
 * are never logged. Tests replace members.
 */
export const BuildSettings = {
  /** Game server of the browser build; empty plays on the local save alone. */
  WEB_SERVER_BASE_URL: text(env.VITE_WEB_SERVER_BASE_URL),
  /** Key of every request's signature: 32 letters and digits. */
  WEB_SERVER_SIGN_KEY: text(env.VITE_WEB_SERVER_SIGN_KEY),
  /** Further origins that the page's address may name as game server, separated by blanks or commas. */
  ALLOWED_GAME_SERVERS: text(env.VITE_ALLOWED_GAME_SERVERS),
  /** Service that redeems gift codes; empty when there is none. */
  GIFT_SERVER_BASE_URL: text(env.VITE_GIFT_SERVER_BASE_URL),
  /** Client credentials of the gift service: 18 lower-case letters and digits each. */
  WEB_GIFT_CREDENTIAL: text(env.VITE_WEB_GIFT_CREDENTIAL),
  ANDROID_GIFT_CREDENTIAL: text(env.VITE_ANDROID_GIFT_CREDENTIAL),
  TERMS_URL: text(env.VITE_TERMS_URL),
  PRIVACY_URL: text(env.VITE_PRIVACY_URL),
  /** The game's page in the store, opened by the review prompt. */
  TAPTAP_STORE_URL: text(env.VITE_TAPTAP_STORE_URL),
};

function text(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
