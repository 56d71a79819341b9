/*
 * Draws the card of the current flavour week from one snapshot: points, tier buttons, task list
 * and a small stand with drinks that suit the theme. Nothing is kept between drawings, so a
 * successful claim asks the journal to redraw the tab, which fetches a new snapshot.
 */
import { buttonLabel, picture } from '@loader/kit';
import { findDishContext, loadedTables } from '@loader/service/shared/barTables';
import type { FlavorWeekTheme } from '@loader/service/street/week/flavorWeekTables';
import {
  claimWeeklyTierReward,
  type FlavorWeekSnapshot,
  getWeeklySnapshot,
} from '@loader/service/street/week/weeklyTiers';
import { elementIcon } from '../../../commPre/elementIcons';
import type { Journal } from '../Journal';
import type { JournalButton, JournalColumn } from '../JournalColumn';

const STAND_WIDTH = 178;
/** The middle one is the largest and stands in front. */
const DRINK_PLACES = [
  { x: -52, y: 4, size: 88 },
  { x: 52, y: 4, size: 88 },
  { x: 0, y: 10, size: 116 },
];

export function drawWeekCard(card: JournalColumn): void {
  const { theme, daysLeft, points, maxPoints, tiers, tasks } = getWeeklySnapshot();
  card.heading(`📅 7天街区风味周 · ${theme.title}（剩${daysLeft}天）`, 'blue');
  card.line('text', `周积分 ${points}/${maxPoints} · 本周主题饮品：${theme.drinkHint}`);
  card.bar(points, maxPoints);
  // room for the hop of a tier that can be claimed
  card.take(0);
  const buttons = card.buttons(
    tiers.map((tier) => tierButton(card.journal, tier)),
    { height: 144 },
  );
  // five in a row leave no room for the usual margin
  for (const button of buttons) buttonLabel(button).node.width = button.node.width - 12;
  card.row({
    text(lines) {
      for (const { spec, current, completed } of tasks) {
        const text = `${completed ? '✓' : '○'} ${spec.title} (${current}/${spec.target}) · +${spec.points}分`;
        lines.line(completed ? 'strong' : 'remark', text);
      }
    },
    side: { width: STAND_WIDTH, draw: (side) => drawThemeDrinks(side, theme) },
  });
}

function tierButton(journal: Journal, { spec, unlocked, claimed }: FlavorWeekSnapshot['tiers'][number]): JournalButton {
  const goal = `${spec.pointsRequired}分`;
  // Breaks the label before its first plus sign only: "A+B+C" becomes "A", then "+B+C" on the next
  // line.
  const offer = `${unlocked ? '领' : goal}\n${spec.shortLabel.replace('+', '\n+')}`;
  return {
    name: `WeekTier_${spec.tierId}`,
    text: claimed ? `✓ ${goal}` : offer,
    size: 30,
    claimable: unlocked && !claimed,
    disabled: claimed,
    // A refused claim changes nothing on the card and shows its message as a tip.
    onTap() {
      const { ok, message } = claimWeeklyTierReward(spec.tierId);
      if (ok) journal.refreshTabContent(message);
      else journal.options.showTip(message);
    },
  };
}

function drawThemeDrinks(side: JournalColumn, theme: FlavorWeekTheme): void {
  const y = side.take(170);
  picture(side.node, 'pedestal', { y: y - 54, width: STAND_WIDTH, height: 62 });
  // The places are filled in order, so with fewer than three drinks the front place in the middle
  // stays empty.
  for (const [index, elementId] of firstDrinksOf(theme).entries()) {
    const place = DRINK_PLACES[index]!;
    // The y after the spread replaces the place's own, which is an offset from the stand: the
    // middle drink lands at y + 10.
    elementIcon(side.node, { elementId, owner: side.journal.node, ...place, y: y + place.y });
  }
}

/** The simplest ones, which come first in the table. */
function firstDrinksOf({ domains }: FlavorWeekTheme): string[] {
  const ids: string[] = [];
  for (const { id } of loadedTables()?.elementConfigRepo.getAll() ?? []) {
    if (domains.includes(findDishContext(id)?.cuisine_domain ?? '')) ids.push(id);
    // Checked after each push, so the list never outgrows the places that drawThemeDrinks looks up
    // by index.
    if (ids.length === DRINK_PLACES.length) break;
  }
  return ids;
}
