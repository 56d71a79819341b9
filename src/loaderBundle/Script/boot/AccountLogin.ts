import { Component, type EditBox } from '@engine';
import type { BaseButton } from '../component/BaseButton';
import resourceManager from '../resource/ResourceManager';
import { StorageKey } from '../settings/StorageKey';
import { StorageUtil } from '../settings/StorageUtil';

export interface AccountLoginData {
  account: string;
}

/** Asks for the account to play with and remembers it on the device. */
export class AccountLogin extends Component {
  editbox: EditBox | null = null;
  loginBtn: BaseButton | null = null;

  override onDestroy(): void {
    resourceManager.destroyPrefab(this.node);
  }

  setup(onComplete: (data: AccountLoginData) => void, onStatus: (text: string) => void): void {
    if (this.editbox) this.editbox.string = readLastAccount();
    let isDone = false;
    const complete = () => {
      if (isDone) return;
      isDone = true;
      const account = this.editbox?.string ?? '';
      onStatus('正在登录');
      storeLastAccount(account);
      onComplete({ account });
    };
    this.loginBtn?.registerClickCallback(complete);
    if (this.editbox) this.editbox.onReturn = complete;
  }
}

/** For a restart after the device's store has been cleared. */
let accountOfThisRun = '';

function readLastAccount(): string {
  try {
    return StorageUtil.getKeyToString(StorageKey.Type.lastLoginAccount, accountOfThisRun);
  } catch {
    return accountOfThisRun;
  }
}

function storeLastAccount(account: string): void {
  accountOfThisRun = account;
  try {
    StorageUtil.setKeyToValue(StorageKey.Type.lastLoginAccount, account);
  } catch {
    // it is typed again next time
  }
}
