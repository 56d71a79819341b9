import type { GameNode } from '@engine';
import { LARGEST_RECIPE } from '@loader/config/recipeSize';
import {
  box,
  bundlePicture,
  drawings,
  emptyPicture,
  nameLabel,
  note,
  palette,
  picture,
  row,
  tile,
  title,
} from '@loader/kit';
import { ClueCard, ClueSlot } from '../../../Script/prefab/battle/cat/ClueCard';

const PAPER = { width: 840, height: 500 };
const LINE = { size: 30, width: 800, height: 44 };
const SLOT = { width: 184, height: 192 };

/** Puts the paper into `section`, and the component on it. */
export function clueCard(section: GameNode, y: number): ClueCard {
  const paper = bundlePicture(section, { name: 'Paper', ...drawings.stationery('note_paper'), y, ...PAPER }).node;
  for (const side of [-1, 1]) {
    const place = { x: side * 360, y: PAPER.height / 2 - 14, angle: side * -14, width: 110, height: 40 };
    bundlePicture(paper, { name: 'Tape', ...drawings.stationery('tape'), ...place });
  }
  const slots = row(paper, { name: 'Slots', y: -42, height: SLOT.height, spacing: 16 });
  return section.addComponent(ClueCard, {
    titleLabel: title(paper, { name: 'clueTitleLabel', y: 198, size: 40 }),
    noteLabel: note(paper, { name: 'clueNoteLabel', y: 144, ...LINE }),
    tagLabel: nameLabel(paper, { name: 'clueTagLabel', y: 94, ...LINE, size: 32 }),
    slots: Array.from({ length: LARGEST_RECIPE }, (_, index) => clueSlot(slots, `ClueSlot_${index}`)),
    bountyLabel: note(paper, { name: 'clueBountyLabel', y: -180, ...LINE }),
  });
}

function clueSlot(parent: GameNode, name: string): ClueSlot {
  const node = box(parent, { name, ...SLOT });
  const revealed = tile(node, { name: 'RevealedGroup', tone: 'seasoning', ...SLOT }).node;
  const hidden = picture(node, 'tile-dashed', { name: 'HiddenGroup', ...SLOT }).node;
  title(hidden, { name: 'MysteryQ', text: '?', y: 56, size: 60, color: palette.muted });
  return node.addComponent(ClueSlot, {
    revealed,
    icon: emptyPicture(revealed, { name: 'Icon', y: 30, width: 100, height: 100 }).node,
    nameLabel: nameLabel(revealed, { name: 'Name', y: -56, size: 32, width: SLOT.width - 16, height: 66 }),
    hidden,
    categoryLabel: note(hidden, { name: 'HintCat', y: 8, size: 30 }),
    firstCharLabel: note(hidden, { name: 'HintChar', y: -28, size: 30, color: palette.ink }),
    statusLabel: note(hidden, { name: 'HintStatus', y: -65, size: 30 }),
  });
}
