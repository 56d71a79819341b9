import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome', 'msedge'];
const USUAL_PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

/**
 * The browser that the browser tests drive: the setting CHROMIUM_PATH, else one that is installed, else one installed
 * now (Debian's package when running as root there, playwright's own elsewhere). Throws when none can be had.
 */
export async function findChromium() {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) {
    if (existsSync(chosen)) return chosen;
    throw new Error(`CHROMIUM_PATH names ${chosen}, which does not exist.`);
  }
  return installedChromium() ?? fromDebian() ?? (await fromPlaywright());
}

function installedChromium() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const endings = process.platform === 'win32' ? ['.exe'] : [''];
  for (const name of NAMES) {
    for (const folder of folders) {
      for (const ending of endings) {
        const path = join(folder, name + ending);
        if (isExecutable(path)) return path;
      }
    }
  }
  return USUAL_PLACES.find((path) => existsSync(path));
}

function isExecutable(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function fromDebian() {
  const isDebian = existsSync('/etc/debian_version') && process.getuid?.() === 0;
  if (!isDebian) return undefined;
  console.log('Installing Chromium for the browser tests …');
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  for (const args of [['update'], ['install', '-y', '--no-install-recommends', 'chromium']]) {
    const result = spawnSync('apt-get', args, { env, encoding: 'utf8' });
    if (result.status !== 0) {
      console.error(`apt-get ${args[0]} failed: ${(result.stderr ?? '').trim().split('\n').at(-1)}`);
      return undefined;
    }
  }
  return installedChromium();
}

async function fromPlaywright() {
  const playwright = await import('playwright-core');
  const expected = playwright.chromium.executablePath();
  if (!existsSync(expected)) {
    console.log('Fetching a Chromium for the browser tests …');
    const cli = fileURLToPath(new URL('../../node_modules/playwright-core/cli.js', import.meta.url));
    const result = spawnSync(process.execPath, [cli, 'install', 'chromium'], { encoding: 'utf8' });
    if (result.status !== 0) {
      const reason = (result.stderr || result.stdout || '').trim().split('\n').at(-1);
      throw new Error(
        `The browser tests need Chromium and none could be found or installed (${reason}). ` +
          'Install Chromium or Chrome, or name one in CHROMIUM_PATH.',
      );
    }
  }
  return expected;
}
