import { engine } from '@engine';
import { tryParseJson } from '../../../data/GameDataTypes';
import { asRecord, type PlainRecord } from '../../../model/records';
import { hostText } from '../../hostValues';
import { deleteDownload, nextSerial, readDownload } from './cloudFiles';

const REQUEST_TIMEOUT_SECONDS = 15;

export type CloudAction = 'list' | 'download' | 'create' | 'update';

export interface CloudAnswer {
  data: PlainRecord;
  /** Content of the file that a download brought. */
  fileText: string;
}

/** The app has answered with a failure, so it has finished with the request. */
export class CloudRefusal extends Error {}

interface PendingRequest {
  action: CloudAction;
  resolve(answer: CloudAnswer): void;
  reject(error: Error): void;
  timer: number;
}

/** Requests to the app's cloud service. Answers find their request by its id, in any order and at most once. */
export class CloudRequests {
  private readonly pending = new Map<string, PendingRequest>();

  /** `invokeNative` hands a request's text to the app and answers whether it could. */
  constructor(private readonly invokeNative: (request: string) => boolean) {}

  send(action: CloudAction, accountKey: string, members: PlainRecord): Promise<CloudAnswer> {
    const requestId = `tap_cloud_${nextSerial('_')}`;
    const fail = (error: Error) => this.take(requestId)?.reject(error);
    return new Promise((resolve, reject) => {
      const timer = engine.timers.setAnswerLimit(
        () => fail(new Error('tap_cloud_request_timeout')),
        REQUEST_TIMEOUT_SECONDS,
      );
      this.pending.set(requestId, { action, resolve, reject, timer });
      try {
        const isSent = this.invokeNative(JSON.stringify({ requestId, action, ...members, accountKey }));
        if (!isSent) fail(new Error('tap_cloud_bridge_unavailable'));
      } catch (error) {
        fail(error instanceof Error ? error : new Error('tap_cloud_bridge_failed'));
      }
    });
  }

  /** A download is read here and now: the same answer may come again at once, and would delete the file. */
  handleAnswer(text: string): void {
    const answer = asRecord(tryParseJson(text));
    const { requestId, success } = answer;
    const data = asRecord(answer.data);
    const request = typeof requestId === 'string' && typeof success === 'boolean' ? this.take(requestId) : undefined;
    if (success === true) {
      request?.resolve({ data, fileText: request.action === 'download' ? readDownload(data.localPath) : '' });
    } else {
      request?.reject(new CloudRefusal(hostText(answer.message) || `tap_cloud_error_${hostText(answer.code) || 0}`));
    }
    if (data.temporaryFile === true) deleteDownload(data.localPath);
  }

  cancelAll(reason: string): void {
    for (const requestId of [...this.pending.keys()]) this.take(requestId)?.reject(new Error(reason));
  }

  private take(requestId: string): PendingRequest | undefined {
    const request = this.pending.get(requestId);
    this.pending.delete(requestId);
    if (request) engine.timers.clearTimeout(request.timer);
    return request;
  }
}
