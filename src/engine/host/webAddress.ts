/** The whole address of a web page, or null: other kinds of addresses could run code here. */
export function webAddress(url: string, base?: string): string | null {
  try {
    const { protocol, href } = new URL(url, base);
    return protocol === 'http:' || protocol === 'https:' ? href : null;
  } catch {
    return null;
  }
}
