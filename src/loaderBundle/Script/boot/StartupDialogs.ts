import { engine, type GameNode } from '@engine';
import type { LoginResult } from '../channel/LoginResult';
import { DIALOG_LAYERS } from '../common/layers';
import type { CommonDialogButton, CommonDialogData } from '../event/DialogRequests';
import { loadKitPictures } from '../kit';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import { AccountLogin, type AccountLoginData } from './AccountLogin';
import { loginErrorMessage } from './loginErrorMessage';

/** The terms, as the game bundle's dialog offers them to the start. */
interface PrivacyDialog {
  setupStartupCallbacks(onAccept: () => void, onReject: () => void): void;
  open(parent: GameNode, onClosed: () => void): void;
}

interface CommonDialog {
  open(parent: GameNode, data: CommonDialogData, onClosed: () => void): void;
}

/** The questions that the start may put to the player, shown over the loading screen. */
export class StartupDialogs {
  constructor(private readonly parent: GameNode) {}

  /** Resolves with the player's consent; refusing or closing rejects. */
  async askPrivacyConsent(): Promise<void> {
    const node = await this.create('prefab/set/privacyDialog', BundleName.GameBundle, 'privacyDialog');
    const dialog = findComponent<PrivacyDialog>(node, 'open', 'setupStartupCallbacks');
    if (!dialog) throw new Error('privacyDialog component not found');
    await new Promise<void>((resolve, reject) => {
      dialog.setupStartupCallbacks(resolve, () => reject(new Error('privacy_rejected')));
      dialog.open(this.parent, () => reject(new Error('privacy_dialog_closed')));
    });
  }

  async askAccount(onStatus: (text: string) => void): Promise<AccountLoginData> {
    await loadKitPictures();
    const node = await this.create('prefab/accountLogin', BundleName.LoaderBundle, 'accountLogin').catch((error) => {
      engine.log.error('[FirstNode] account login prefab failed', error);
      throw error;
    });
    const entry = node.getComponent(AccountLogin);
    if (!entry) throw new Error('accountLogin component not found');
    // A bar that waits for the player looks like one that is stuck.
    this.showProgress(false);
    const data = await new Promise<AccountLoginData>((resolve) => entry.setup(resolve, onStatus));
    this.showProgress(true);
    node.destroy();
    return data;
  }

  /** Whether the player wants to try the failed login again. */
  async askLoginRetry(result: LoginResult): Promise<boolean> {
    const question = { title: '登录异常', content: loginErrorMessage(result), agree: '重试' };
    return this.ask('loginErrorDialog', question).catch((error) => {
      engine.log.warn('[FirstNode] login error dialog failed', error);
      return false;
    });
  }

  /** Whether the player wants to begin anew because the save can neither be read nor replaced. */
  askNewStart(): Promise<boolean> {
    return this.ask('damagedSaveDialog', {
      title: '存档损坏',
      content: '本机存档已损坏，也没有可以恢复的备份。\n重新开始将从头经营，损坏的存档会保留在本机。',
      agree: '重新开始',
    });
  }

  private showProgress(isShown: boolean): void {
    const progress = this.parent.findByPath('loading/progress');
    if (progress) progress.active = isShown;
  }

  /** A question that only its two buttons answer. */
  private async ask(name: string, question: { title: string; content: string; agree: string }): Promise<boolean> {
    const node = await this.create('prefab/commPre/commonDialog', BundleName.GameBundle, name);
    const dialog = findComponent<CommonDialog>(node, 'open');
    if (!dialog) {
      engine.log.warn('[FirstNode] commonDialog component not found');
      return false;
    }
    return new Promise((resolve) => {
      const choice = (text: string, agrees: boolean): CommonDialogButton => ({
        text,
        visible: true,
        closeOnClick: true,
        callback: () => resolve(agrees),
      });
      const data: CommonDialogData = {
        comesByItself: true,
        title: question.title,
        content: question.content,
        leftButton: choice('取消', false),
        rightButton: choice(question.agree, true),
        closeButtonVisible: false,
        maskCloseEnabled: false,
        zIndex: DIALOG_LAYERS.startupQuestion,
      };
      dialog.open(this.parent, data, () => resolve(false));
    });
  }

  private async create(path: string, bundle: string, name: string): Promise<GameNode> {
    const node = await resourceManager.loadPrefab(path, bundle);
    if (!this.parent.isValid) {
      resourceManager.destroyPrefab(node);
      node.destroy();
      throw new Error('the loading screen has ended');
    }
    node.name = name;
    return this.parent.addChild(node);
  }
}

/** The dialogs' classes belong to the game bundle, which the start must not need: they are known by their operations. */
function findComponent<T>(node: GameNode, ...operations: (keyof T & string)[]): T | null {
  const component = node.components.find((candidate) => {
    const members = candidate as unknown as Record<string, unknown>;
    return operations.every((operation) => typeof members[operation] === 'function');
  });
  return (component as T | undefined) ?? null;
}
