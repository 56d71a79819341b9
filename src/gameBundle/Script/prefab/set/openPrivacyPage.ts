import type { GameNode } from '@engine';
import { openDialog } from '../commPre/openDialog';
import type { PrivacyDetailDialog } from './PrivacyDetailDialog';

/** Shows the page of an address over a dialog. */
export async function openPrivacyPage(parent: GameNode, address: string): Promise<void> {
  const show = (dialog: PrivacyDetailDialog) => dialog.showPrivacyUrl(address);
  await openDialog('prefab/set/privacyDetailDialog', parent, show, { failureLog: '[SetDialog] 打开隐私详情弹窗失败' });
}
