import type { AndroidHostObject } from '../../src/engine/host/detectHost.ts';
import { Answers } from './Answers.ts';
import { HOST_SETTINGS } from './hostSettings.ts';
import type { CloudAccess } from './TapCloud.ts';

/** The methods that the app's bridge class has. */
const METHODS = new Set([
  'login()V',
  'shareTapTap(Ljava/lang/String;Ljava/lang/String;)V',
  'seeAd(Ljava/lang/String;)V',
  'exitGame(Ljava/lang/String;)V',
  'vibrate(J)V',
  'getDebug()I',
  'ysAccept()V',
  'getChannel()I',
  'seeInterstitialAd()V',
  'cloudSaveRequest(Ljava/lang/String;)V',
  'unlockAchievement(Ljava/lang/String;)V',
  'incrementAchievement(Ljava/lang/String;I)V',
  'showAchievements()V',
]);

type GameEntry = (method: string, payload: string) => void;
type CloudRequest = Record<string, string> & { requestId: string; action: string; accountKey: string };

/** Stands for the Android app around the game: `window.AndroidHost`. */
export class StandInAndroid implements AndroidHostObject {
  /** By the method's name; cloud requests by their action. */
  readonly answers = new Answers();
  readonly calls: [method: string, ...args: unknown[]][] = [];
  readonly files = new Map<string, string>();
  /** Steps by achievement; 1 for one that is simply unlocked. */
  readonly achievements = new Map<string, number>();
  store = 100;
  isDebug = false;
  account = 'tap-amy';
  loginCode = 'secret-login-code';
  /** Asked whenever the game touches a file. */
  fileFails: () => boolean = () => false;
  /** The store's list of archives leaves them out for a while. */
  hidesArchives = false;
  /** Methods that raise instead of working. */
  readonly broken = new Set<string>();
  private advertRequestId: string | null = null;
  private downloads = 0;

  constructor(private readonly cloud: CloudAccess) {}

  callStatic(className: string, method: string, signature: string, argumentsJson: string): unknown {
    const exists = className === HOST_SETTINGS.ANDROID_BRIDGE_CLASS && METHODS.has(method + signature);
    if (!exists || this.broken.has(method)) throw new Error(`cannot call ${className}.${method}${signature}`);
    if (method === 'getChannel') return this.store;
    if (method === 'getDebug') return this.isDebug ? 1 : 0;
    const args = JSON.parse(argumentsJson);
    this.calls.push([method, ...args]);
    if (method === 'seeAd') this.advertRequestId = args[0];
    if (method === 'cloudSaveRequest') this.serveCloud(JSON.parse(args[0]));
    if (method === 'shareTapTap') this.reply(method, 'OnTapShareResult', {}, () => ({ result: 1 }));
    if (method === 'login')
      this.reply(method, 'loginSuccess', {}, () => ({ userId: this.account, code: this.loginCode }));
    if (method === 'unlockAchievement' || method === 'incrementAchievement') this.advance(method, args[0], args[1]);
    return undefined;
  }

  writableDir(): string {
    return '/app/files/';
  }

  writeText(path: string, text: string): boolean {
    const fails = this.fileFails();
    this.files.set(path, fails ? text.slice(0, text.length / 2) : text);
    return !fails;
  }

  readText(path: string): string | null {
    if (this.fileFails()) throw new Error('cannot read');
    return this.files.get(path) ?? null;
  }

  remove(path: string): boolean {
    return !this.fileFails() && this.files.delete(path);
  }

  // ---- what a test does ----

  get isAdvertShowing(): boolean {
    return this.advertRequestId !== null;
  }

  /** The player leaves the advert that is showing. */
  closeAdvert(isWatched: boolean): void {
    const requestId = this.advertRequestId;
    if (requestId === null) throw new Error('No advert is showing');
    this.advertRequestId = null;
    this.reply('seeAd', 'OnAdSee', { requestId }, () => ({ success: isWatched }));
  }

  /** Calls the game, if one listens. */
  tell(method: string, payload: string | object = ''): void {
    const entry = (globalThis as Record<string, unknown>)[HOST_SETTINGS.ANDROID_CALLBACK_NAME] as GameEntry | undefined;
    entry?.(method, typeof payload === 'string' ? payload : JSON.stringify(payload));
  }

  argumentsOf(method: string): unknown[][] {
    return this.calls.filter(([name]) => name === method).map(([, ...args]) => args);
  }

  // ---- the app's work ----

  /** `subject` is part of every answer, also of a refusal. */
  private reply(operation: string, method: string, subject: object, work: () => object | Promise<object>): void {
    void this.answers.treat(operation, {
      serve: async () => {
        const result = await work();
        return () => this.tell(method, { ...subject, success: true, ...result });
      },
      refuse: () => this.tell(method, { ...subject, success: false, code: 500 }),
      talkNonsense: () => this.tell(method, { ...subject, success: true, data: { archives: 7, localPath: {} } }),
    });
  }

  private advance(operation: string, achievementId: string, steps = 1): void {
    this.reply(operation, 'OnTapAchievementResult', { achievementId }, () => {
      const currentSteps = (this.achievements.get(achievementId) ?? 0) + steps;
      this.achievements.set(achievementId, currentSteps);
      return { currentSteps };
    });
  }

  private serveCloud(request: CloudRequest): void {
    const { requestId, action } = request;
    this.reply(action, 'cloudSaveResult', { requestId }, () => this.workInCloud(request));
  }

  private async workInCloud(request: CloudRequest): Promise<object> {
    const { action, accountKey, archiveUuid = '', archiveFileId, archiveName = '', archiveFilePath = '' } = request;
    const failure = (message: string) => ({ success: false, message });
    if (accountKey !== this.account) return failure('tap_cloud_account_unavailable');
    const archives = await this.cloud.list(accountKey);
    if (action === 'list') {
      return { data: { archives: this.hidesArchives ? [] : archives.map(({ text: _, ...entry }) => entry) } };
    }
    if (action === 'download') {
      const archive = archives.find(({ uuid, fileId }) => String(uuid) === archiveUuid && fileId === archiveFileId);
      if (!archive) return failure('cloud_archive_identity_missing');
      const localPath = `${HOST_SETTINGS.ANDROID_DOWNLOAD_DIRS}/${++this.downloads}.json`;
      this.files.set(localPath, archive.text);
      return { data: { localPath, temporaryFile: true } };
    }
    const text = this.files.get(archiveFilePath);
    if (text === undefined) return failure('cloud_archive_file_missing');
    if ((action === 'create') !== (archiveUuid === '')) return failure('cloud_archive_identity_missing');
    const isWritten = await this.cloud.write(accountKey, archiveUuid, archiveName, text);
    return isWritten ? {} : failure('cloud_archive_identity_missing');
  }
}
