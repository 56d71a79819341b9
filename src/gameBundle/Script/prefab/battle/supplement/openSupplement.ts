import type { GameNode } from '@engine';
import { type OpenDialogOptions, openDialog } from '../../commPre/openDialog';
import type { ResourceSupplementDialog } from './ResourceSupplementDialog';

/** Opens the ways to get more of something; `show` says of what. Answers whether they show. */
export function openSupplement(
  parent: GameNode | null,
  show: (dialog: ResourceSupplementDialog) => void,
  options?: OpenDialogOptions,
): Promise<boolean> {
  return openDialog('prefab/battle/resourceSupplementDialog', parent, show, options);
}
