/** Opens a web page beside the game. Other kinds of addresses could run code here and are refused. */
export function openPage(url: string): void {
  const address = URL.canParse(url, location.href) ? new URL(url, location.href) : null;
  if (address?.protocol !== 'http:' && address?.protocol !== 'https:') return;
  // With "noopener" the answer is null even on success, so only a missing function asks for another way.
  if (typeof window.open === 'function') window.open(address.href, '_blank', 'noopener');
  else location.assign(address.href);
}
