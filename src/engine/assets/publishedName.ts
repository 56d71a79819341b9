let names: Record<string, string> | undefined;

/**
 * The name under which a built file, such as "fonts/faces.json", is published. Published files are named by their
 * content, so that no cache can serve an old one to new code; the page lists the names. Without a list they are the same.
 */
export function publishedName(path: string): string {
  names ??= JSON.parse(document.getElementById('published-names')?.textContent || '{}');
  return names![path] ?? path;
}
