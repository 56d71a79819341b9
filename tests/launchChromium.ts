import { type Browser, chromium } from 'playwright-core';
import { findChromium } from '../tools/setup/chromium.mjs';

/** A browser under remote control that fetches nothing of its own accord. */
export async function launchChromium(...more: string[]): Promise<Browser> {
  return chromium.launch({
    executablePath: await findChromium(),
    args: ['--disable-background-networking', '--disable-quic', ...more],
  });
}
