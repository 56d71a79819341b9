import { fetchFile } from '../assets/fetchFile';
import { publishedName } from '../assets/publishedName';
import { untilItComes } from '../core/assets/untilItComes';

export function fetchFontFile(name: string): Promise<Response> {
  return untilItComes(() => fetchFile(publishedName(`fonts/${name}`)));
}
