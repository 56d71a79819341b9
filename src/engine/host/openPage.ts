import { webAddress } from './webAddress';

/** Opens a web page beside the game. */
export function openPage(url: string): void {
  const address = webAddress(url, location.href);
  if (!address) return;
  // With "noopener" the answer is null even on success, so only a missing function asks for another way.
  if (typeof window.open === 'function') window.open(address, '_blank', 'noopener');
  else location.assign(address);
}
