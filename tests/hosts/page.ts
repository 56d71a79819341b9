import { StandInAndroid } from './StandInAndroid.ts';
import { StandInDouyin } from './StandInDouyin.ts';
import type { CloudAccess } from './TapCloud.ts';

// Runs in a browser's page before the game does.

export type HostKind = 'android' | 'douyin';

declare global {
  interface Window {
    __installHost(kind: HostKind): void;
    __standIn: StandInAndroid | StandInDouyin;
    /** Given by the test, whose process keeps the cloud. */
    __cloudList: CloudAccess['list'];
    __cloudWrite: CloudAccess['write'];
  }
}

window.__installHost = (kind) => {
  if (kind === 'android') {
    const app = new StandInAndroid({
      list: (account) => window.__cloudList(account),
      write: (...args) => window.__cloudWrite(...args),
    });
    Object.assign(window, { __standIn: app, AndroidHost: app });
  } else {
    const app = new StandInDouyin();
    app.restart = () => location.reload();
    Object.assign(window, { __standIn: app, tt: app.runtime });
  }
};
