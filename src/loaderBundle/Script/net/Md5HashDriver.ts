import { md5 } from 'js-md5';

export class Md5HashDriver {
  /** Lower-case hexadecimal digest of the text's UTF-8 form. */
  hash(text: string): string {
    return md5(text);
  }
}
