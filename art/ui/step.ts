import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { BundleWriter } from '../../tools/bundles/BundleWriter.ts';
import type { BuildStep } from '../../tools/bundles/cachedStep.ts';
import { buildDir } from '../../tools/bundles/paths.ts';
import { SourceFont } from '../fonts/SourceFont.ts';
import { drawn, writeAtlas } from './atlas/renderAtlas.ts';
import { writePicture } from './atlas/writePicture.ts';
import { gamePictures, kitAtlas } from './atlases.ts';
import { LOGO_FONT, LOGO_TEXT, logo, pageIcon } from './scene/logo.ts';
import { emojiLicense } from './svg/emoji.ts';
import { paint } from './svg/png.ts';

/** Large pictures of soft gradients. */
const SCENERY = /board\/(sky|kitchen)$/;

/** Draws the interface: the kit's atlas and the title for the first bundle, single pictures for the main one; the icon. */
export const uiStep: BuildStep = {
  name: 'ui',
  inputs: [
    'art/ui',
    'art/icons/svg',
    'art/fonts/SourceFont.ts',
    'art/fonts/readCharacterMap.ts',
    'tools/bundles/BundleWriter.ts',
  ],
  outputs: [
    '.build/public/bundles/loaderBundle/ui.part.json',
    '.build/public/bundles/gameBundle/ui.part.json',
    '.build/icon.png',
  ],
  async run() {
    const loader = new BundleWriter('loaderBundle', 'ui');
    await writeAtlas(loader, 'ui/kit/kit', kitAtlas);
    const font = { loadSystemFonts: false, fontFiles: [await logoFont()], defaultFontFamily: LOGO_FONT };
    await writePicture(loader, 'ui/firstUI/fbeedc', logo, { font, look: 'painted' });
    loader.file('emoji-license.txt', readFileSync(emojiLicense));
    loader.finish();
    const icon = paint(drawn(pageIcon, [0, 0, pageIcon.width, pageIcon.height])).asPng();
    await sharp(icon).png({ palette: true }).toFile(join(buildDir, 'icon.png'));

    const game = new BundleWriter('gameBundle', 'ui');
    for (const [path, frame] of Object.entries(gamePictures)) {
      await writePicture(game, path, frame, { look: SCENERY.test(path) ? 'painted' : 'crisp' });
    }
    game.finish();
  },
};

/** The drawing library reads fonts from plain font files only. */
async function logoFont(): Promise<string> {
  const folder = join(buildDir, 'logo');
  const file = join(folder, 'letters.ttf');
  mkdirSync(folder, { recursive: true });
  writeFileSync(file, await new SourceFont('zcool-kuaile', 400).subset('chinese-simplified', LOGO_TEXT, 'sfnt'));
  return file;
}
