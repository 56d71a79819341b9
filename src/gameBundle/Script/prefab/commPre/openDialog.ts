import { engine, type GameNode } from '@engine';
import { DIALOG_LAYERS, type DialogLayer } from '@loader/common/layers';
import { BaseDialog } from '@loader/component/BaseDialog';
import { BundleName } from '@loader/resource/BundleName';
import GameUtil from '@loader/util/GameUtil';
import { showTip } from './showTip';

/** A dialog that needs nothing to be shown. */
export interface PlainDialog extends BaseDialog {
  show(): void;
}

export interface OpenDialogOptions {
  layer?: DialogLayer;
  /** A sibling that the dialog covers even when its own layer lies lower. */
  above?: GameNode;
  /** Whoever asks, when that is not the parent. No dialog is shown once it has gone. */
  opener?: { readonly isValid: boolean };
  /** What the player is told when the dialog cannot be loaded. */
  missingTip?: string;
  /** Logged with the error when `show` throws. */
  failureLog?: string;
}

/**
 * Opens the dialog of a prefab, or shows it again when it is open; one that is just closing gives way to a new one.
 * Answers whether it shows. When `show` answers false or throws, nothing of the dialog is left.
 */
export async function openDialog<T extends BaseDialog = PlainDialog>(
  path: string,
  parent: GameNode | null,
  show: (dialog: T) => unknown,
  {
    layer = 'ordinary',
    above,
    opener,
    missingTip,
    failureLog = `[openDialog] 弹窗显示失败：${path}`,
  }: OpenDialogOptions = {},
): Promise<boolean> {
  if (!parent?.isValid) return false;
  const zIndex = Math.max(DIALOG_LAYERS[layer], above ? above.zIndex + 1 : 0);
  const dialog = await createDialog(path, parent, zIndex);
  if (!parent.isValid) return false;
  if (opener?.isValid === false) {
    if (dialog && !dialog.isDialogShown) GameUtil.releaseNode(dialog.node);
    return false;
  }
  if (!dialog) {
    if (missingTip) showTip(missingTip);
    return false;
  }
  try {
    if (show(dialog as T) !== false) return true;
  } catch (error) {
    engine.log.warn(failureLog, error);
  }
  if (dialog.node.isValid) GameUtil.releaseNode(dialog.node);
  return false;
}

async function createDialog(path: string, parent: GameNode, zIndex: number): Promise<BaseDialog | null> {
  const node = await GameUtil.createPrefabNode(path, parent, BundleName.GameBundle, zIndex);
  const dialog = node?.getComponent(BaseDialog) ?? null;
  if (!dialog?.isDialogClosing) return dialog;
  dialog.finishClosing();
  return createDialog(path, parent, zIndex);
}
