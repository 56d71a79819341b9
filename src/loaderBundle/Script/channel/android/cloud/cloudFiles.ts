import { engine, host } from '@engine';
import { BuildSettings } from '../../../common/BuildSettings';

/** Names of the upload files that may still lie in the writable directory. */
const UPLOAD_NAMES_KEY = 'tap_cloud_upload_files_v1';
const UPLOAD_NAME = /^tap-cloud-upload-\d+-\d+\.json$/;

let serialCount = 0;

/** Names requests and upload files; no two are alike, also after a restart. */
export function nextSerial(separator: string): string {
  return `${Math.floor(engine.clock.deviceNowMs())}${separator}${++serialCount}`;
}

// ---- downloads: the app names the path ----

/** Empty when there is nothing that the game may read. */
export function readDownload(path: unknown): string {
  return (isAllowedPath(path) && host.files?.readText(path)) || '';
}

export function deleteDownload(path: unknown): void {
  if (isAllowedPath(path)) host.files?.remove(path);
}

/** An answer must not make the game read or delete just any file of the app. */
function isAllowedPath(path: unknown): path is string {
  if (typeof path !== 'string' || !path.startsWith('/') || path.includes('..')) return false;
  const directories = [writableDirectory(), ...BuildSettings.ANDROID_DOWNLOAD_DIRS.split(',').map(withoutEndSlash)];
  return directories.some((directory) => directory !== '' && path.startsWith(`${directory}/`));
}

// ---- uploads: the game writes the file, the app sends it ----

export interface UploadFile {
  path: string;
  remove(): void;
}

/** Null when it cannot be written. */
export function writeUploadFile(text: string): UploadFile | null {
  if (!writableDirectory()) return null;
  const name = `tap-cloud-upload-${nextSerial('-')}.json`;
  // First the name, since the game may end at any moment.
  storeUploadNames([...readUploadNames(), name]);
  const file = { path: uploadPath(name), remove: () => deleteUploads([name]) };
  if (host.files?.writeText(file.path, text)) return file;
  file.remove();
  return null;
}

/** A file whose upload timed out stays while the game runs, because the app may still be sending it. */
export function deleteEarlierUploads(): void {
  deleteUploads(readUploadNames());
}

function deleteUploads(names: readonly string[]): void {
  const { files } = host;
  if (!files || !writableDirectory()) return;
  const gone = names.filter((name) => files.remove(uploadPath(name)) || files.readText(uploadPath(name)) === null);
  if (gone.length > 0) storeUploadNames(readUploadNames().filter((name) => !gone.includes(name)));
}

function readUploadNames(): string[] {
  try {
    return (host.storage?.getItem(UPLOAD_NAMES_KEY) ?? '').split(',').filter((name) => UPLOAD_NAME.test(name));
  } catch {
    return [];
  }
}

function storeUploadNames(names: readonly string[]): void {
  try {
    host.storage?.setItem(UPLOAD_NAMES_KEY, names.join(','));
  } catch {
    // a full device must not keep the save from the cloud
  }
}

function uploadPath(name: string): string {
  return `${writableDirectory()}/${name}`;
}

function writableDirectory(): string {
  return withoutEndSlash(host.files?.writableDir() ?? '');
}

function withoutEndSlash(directory: string): string {
  return directory.trim().replace(/[\\/]+$/, '');
}
