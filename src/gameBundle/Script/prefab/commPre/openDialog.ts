import { assets, type GameNode } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { BundleName } from '@loader/resource/BundleName';
import GameUtil from '@loader/util/GameUtil';
import { showTip } from './showTip';

const DIALOG_Z = 300;

/** A dialog that needs nothing to be shown. */
export interface PlainDialog extends BaseDialog {
  show(): void;
}

/** False while the game is built without that dialog; whatever leads there stays hidden then. */
export function hasDialog(path: string): boolean {
  return assets.getBundle(BundleName.GameBundle)?.has(path, 'prefab') ?? false;
}

/**
 * Opens the dialog of a prefab, or shows it again when it is open; false when it cannot be loaded. One that is just
 * closing gives way to a new one.
 */
export async function openDialog<T extends BaseDialog = PlainDialog>(
  path: string,
  parent: GameNode | null,
  show: (dialog: T) => void,
): Promise<boolean> {
  if (!parent?.isValid) return false;
  const present = parent.getChildByName(path.split('/').at(-1)!)?.getComponent(BaseDialog);
  if (present?.isDialogClosing) present.node.destroy();
  const node = await GameUtil.createPrefabNode(path, parent, BundleName.GameBundle, DIALOG_Z);
  const dialog = node?.getComponent(BaseDialog);
  if (!dialog) return false;
  show(dialog as T);
  return true;
}

/** As `openDialog`; the player is told when the dialog cannot be loaded. */
export async function openDialogOrTip<T extends BaseDialog>(
  path: string,
  parent: GameNode,
  missingTip: string,
  show: (dialog: T) => void,
): Promise<boolean> {
  const isOpen = await openDialog(path, parent, show);
  if (!isOpen && parent.isValid) showTip(missingTip);
  return isOpen;
}
