import { type GameNode, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  bundlePicture,
  emptyPicture,
  label,
  labelIn,
  listItem,
  palette,
  progressBar,
  redDot,
  TapOnly,
  veil,
  xInRow,
} from '@loader/kit';
import { CollectionSubMenuItem, THEMES_IN_ROW } from '../../Script/prefab/collection/CollectionSubMenuItem';
import { ThemeCard } from '../../Script/prefab/collection/ThemeCard';

const ROW_WIDTH = 960;
const CARD_PITCH = 482;
const BOOK = { width: 446, height: 376 };
/** The book's pictures hold its shadow too. */
const PICTURE = { width: 478, height: 408 };
/** Middle of the lid, right of the spine. */
const LID_X = 26;
const WINDOW_Y = 52;

export default new Prefab('collectionSubMenuItem', () => {
  const { root, content } = listItem('collectionSubMenuItem', ROW_WIDTH, BOOK.height);
  const cards = Array.from({ length: THEMES_IN_ROW }, (_, index) =>
    themeCard(content, `item${index + 1}`, xInRow(index, THEMES_IN_ROW, CARD_PITCH)),
  );
  root.addComponent(CollectionSubMenuItem, { cards });
  return root;
});

function themeCard(row: GameNode, name: string, x: number): ThemeCard {
  const node = box(row, { name, x, ...BOOK });
  const cover = bundlePicture(node, { name: 'cover', path: 'ui/collection/cover', ...PICTURE });
  bundlePicture(node, { name: 'front', path: 'ui/collection/cover_front', ...PICTURE });
  const icon = emptyPicture(node, { name: 'icon', x: LID_X, y: WINDOW_Y + 6, width: 164, height: 164 });
  const glass = veil(node, { x: LID_X, y: WINDOW_Y, width: 300, height: 190 });
  const lettering = { color: palette.white, outline: palette.plum };
  const titleLabel = label(node, {
    name: 'titleLab',
    x: LID_X,
    y: -82,
    size: 50,
    bold: true,
    ...lettering,
    outlineWidth: 4,
  });
  const bar = progressBar(node, { name: 'progressBar', x: LID_X, y: -140, width: 300, height: 42, text: '' });
  node.addComponent(TapOnly);
  return node.addComponent(ThemeCard, {
    cover,
    icon,
    veil: glass,
    titleLabel,
    progressBar: bar,
    progressLabel: labelIn(bar.node),
    red: redDot(node, { x: BOOK.width / 2 - 8, y: BOOK.height / 2 - 8 }).node,
    button: node.addComponent(BaseButton),
  });
}
