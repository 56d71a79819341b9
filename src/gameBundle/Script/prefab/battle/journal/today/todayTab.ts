/*
 * Fills a journal page with the cards for one day. Both lock hints come from the same progress
 * snapshot, and a feature that has a hint gets a teaser in place of its real card, so each feature
 * is added exactly once. The fortune and the console have no lock.
 */
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import type { JournalPage } from '../JournalPage';
import { kitIcon } from '../rowPictures';
import { drawConsoleCard } from './consoleCard';
import { drawFortuneCard } from './fortuneCard';
import { drawOrderCard } from './orderCard';
import { drawWeekCard } from './weekCard';

/** The week's challenge, the order on the counter, the fortune, and what helps the bar today. */
export function renderTodayTab(page: JournalPage): void {
  const progress = BarFeatureUnlockService.getProgressSnapshot();
  const ordersLockHint = BarFeatureUnlockService.getLockHint('journal_today', progress);
  const weekLockHint = BarFeatureUnlockService.getLockHint('flavor_week', progress);
  if (ordersLockHint) drawTeaser(page, '吧台暗号现调单（待开放）', ordersLockHint);
  if (weekLockHint) drawTeaser(page, '7天街区风味周（待开放）', weekLockHint);
  else page.card('WeekCard', drawWeekCard);
  // A locked order has already put its teaser ahead of the week, whereas an open one follows the
  // week card.
  if (!ordersLockHint) page.card('OrderCard', drawOrderCard);
  page.card('FortuneCard', drawFortuneCard);
  page.card('ConsoleCard', drawConsoleCard);
}

function drawTeaser(page: JournalPage, heading: string, lockHint: string): void {
  page.card('Teaser', (card) => {
    card.heading(heading, 'grey');
    card.row({ picture: kitIcon('lock', 80), text: (lines) => lines.line('remark', lockHint) });
  });
}
