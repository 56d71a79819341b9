import { Mask } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import { box, bundlePicture, drawings, palette, picture, tile } from '@loader/kit';
import {
  type DecorSummary,
  getDecorCatalog,
  getDecorSummary,
  purchaseDecor,
  toggleEquipDecor,
} from '@loader/service/counter/decor';
import type { DecorItem } from '@loader/service/counter/decorCatalog';
import type { Journal, JournalChoices } from './Journal';
import type { JournalButton, JournalColumn } from './JournalColumn';
import type { JournalPage } from './JournalPage';

const TILE_SIZE = 128;
/** The most on one line of a remark. */
const REMARK_LETTERS = 27;
/** What hangs under the awning is made for the evening, and shown on its colour. */
const TILE_COLORS = {
  ceiling: '#5A4B9B',
  counter_left: '#FFF1DC',
  counter_right: '#FFF1DC',
  counter_mat: '#F3CB98',
} as const;
/** A piece as wide as the bar would be a thin line: the tile shows a part of it. */
const CLOSE_UPS = new Map([['decor_ceiling_bulb', { width: 480, x: 132 }]]);
const BUTTON_WIDTH = 212;

const FILTERS: readonly [JournalChoices['activeDecorFilter'], label: string][] = [
  ['all', '全部'],
  ['ceiling', '顶灯'],
  ['counter_left', '左台'],
  ['counter_right', '右台'],
  ['counter_mat', '台面'],
];

/** The bar's comfort, and the catalogue to buy from and to dress the bar with. */
export function renderDecorTab(page: JournalPage): void {
  const { journal } = page;
  const { activeDecorFilter } = journal.choices;
  const summary = getDecorSummary();
  page.card('ComfortCard', (card) => drawComfort(card, summary));
  page.buttons(
    FILTERS.map(([filter, text]) => ({
      name: `DecorFilter_${filter}`,
      text,
      highlighted: filter === activeDecorFilter,
      onTap() {
        journal.choices.activeDecorFilter = filter;
        journal.refreshTabContent();
      },
    })),
  );
  for (const item of getDecorCatalog(activeDecorFilter === 'all' ? undefined : activeDecorFilter)) {
    page.card(item.id, (card) => drawItem(card, item, summary));
  }
}

function drawComfort(
  card: JournalColumn,
  { comfortScore, orderCoinBonusPercent, currentCoins, nextTier }: DecorSummary,
): void {
  card.heading(
    `吧台舒适度：${comfortScore} · 暗号接单金币 +${orderCoinBonusPercent}% · 我的金币：${currentCoins}`,
    'lilac',
  );
  if (nextTier)
    card.line('strong', `下一档加成：舒适度达 ${nextTier.comfort} 解锁接单 +${nextTier.bonusPercent}% 金币`, {
      size: 30,
      color: palette.amber,
    });
  else card.line('strong', `★ 已达最高舒适度档位（接单金币永久 +${orderCoinBonusPercent}%）！`, { size: 30 });
  card.bar(comfortScore, nextTier?.comfort ?? 0);
  card.line('remark', breakAtPauses('购买即解锁对应舒适度，可在下方随时自由切换摆出主场景吧台位置！', REMARK_LETTERS));
}

function drawItem(card: JournalColumn, item: DecorItem, summary: DecorSummary): void {
  const isOnBar = summary.equippedBySlot[item.slot] === item.id;
  card.row({
    picture: {
      size: TILE_SIZE,
      draw(place) {
        const inner = TILE_SIZE - 28;
        tile(place, { name: 'Tile', color: TILE_COLORS[item.slot], width: TILE_SIZE, height: TILE_SIZE });
        const window = box(place, { name: 'Window', width: inner, height: inner });
        const closeUp = CLOSE_UPS.get(item.id);
        if (closeUp) window.addComponent(Mask);
        bundlePicture(window, {
          name: 'Decor',
          ...drawings.decor(item.id),
          width: inner,
          height: inner,
          fit: 'contain',
          ...closeUp,
        });
        if (isOnBar) picture(place, 'icon-tick', { x: inner / 2, y: inner / 2, width: 44, height: 44 });
      },
    },
    text(lines) {
      lines.line('name', `[${item.slotLabel}] ${item.name}`, {
        size: 30,
        color: isOnBar ? palette.green : palette.ink,
      });
      lines.line('strong', `舒适度 +${item.comfort}`);
      lines.line('remark', item.desc);
    },
    side: { width: BUTTON_WIDTH, draw: (side) => side.buttons([itemButton(card.journal, item, summary)]) },
  });
}

/** A price that is too high can be tapped too: the refusal says how much is missing. */
function itemButton(journal: Journal, { id, slot, price }: DecorItem, summary: DecorSummary): JournalButton {
  if (!summary.ownedIds.includes(id)) {
    const onTap = () => journal.refreshTabContent(purchaseDecor(id).message);
    return { name: 'BuyDecorBtn', text: `购置 ${price}币`, highlighted: summary.currentCoins >= price, onTap };
  }
  const isOnBar = summary.equippedBySlot[slot] === id;
  const onTap = () => journal.refreshTabContent(toggleEquipDecor(id).message);
  return { name: 'PlaceDecorBtn', text: isOnBar ? '★已摆放(收起)' : '摆上吧台', highlighted: isOnBar, onTap };
}
