/** A number from 0 to 1 that belongs to a text, the same in every build. */
export function share(text: string): number {
  let hash = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 0x01000193);
  hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d);
  return ((hash ^ (hash >>> 13)) >>> 0) / 4_294_967_296;
}

/** One of the choices, decided by a text. */
export const pick = <Choice>(choices: readonly Choice[], text: string): Choice =>
  choices[Math.floor(share(text) * choices.length)]!;
