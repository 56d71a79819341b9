import { fetchFile } from '../assets/fetchFile';
import { publishedName } from '../assets/publishedName';

export function fetchFontFile(name: string): Promise<Response> {
  return fetchFile(publishedName(`fonts/${name}`));
}
