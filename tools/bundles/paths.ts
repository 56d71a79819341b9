import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectDir = fileURLToPath(new URL('../../', import.meta.url));
/** Everything that is built and not committed. */
export const buildDir = join(projectDir, '.build');
export const publicDir = join(buildDir, 'public');
export const bundlesDir = join(publicDir, 'bundles');
