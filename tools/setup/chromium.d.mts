/** Path of the browser that the browser tests drive. */
export function findChromium(): Promise<string>;
