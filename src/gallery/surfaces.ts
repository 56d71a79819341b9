import { type GameNode, tween } from '@engine';
import {
  button,
  type CardTone,
  captionName,
  card,
  categoryChip,
  emptyListNote,
  label,
  listRow,
  newBadge,
  noteStrip,
  type PictureName,
  palette,
  picture,
  priceButton,
  progressBar,
  richText,
  selectionRing,
  speechBubble,
  starButton,
  tile,
  tipPlate,
  title,
  unmadeMark,
  veil,
} from '@loader/kit';
import { caption, type GalleryPage } from './GalleryPage';

const cards: readonly [tone: CardTone, name: string][] = [
  ['ingredient', '红茶叶'],
  ['seasoning', '糖'],
  ['method', '火'],
  ['flavor', '热带风'],
  ['dish', '黑糖珍珠\n鲜奶'],
];

export function showCards(page: GalleryPage): void {
  const section = page.section('Cards', 580);
  cards.forEach(([tone, name], i) => {
    const { node } = card(section, { name, tone, x: 112 + i * 205, y: -125 });
    if (i === 0) selectionRing(node).node.active = true;
    picture(node, 'icon-recipe-card', { y: 24, width: 110, height: 110 });
    if (tone !== 'locked') categoryChip(node, tone, { x: -70, y: -8 });
    starButton(node, { on: i % 2 === 0, x: 70, y: 84 });
    if (i === 4) newBadge(node, { x: -64, y: 88 });
    captionName(node, { text: name, y: -72, width: 178 });
    if (i === 3) unmadeMark(node, 84).x = -24;
  });
  const locked = card(section, { name: 'locked', x: 112, y: -370 }).node;
  picture(locked, 'icon-unknown-cup', { y: 30, width: 112, height: 112 });
  veil(locked);
  priceButton(locked, { price: '180', y: -74 });
  picture(section, 'slot-empty', { x: 310, y: -350, width: 148, height: 148 });
  picture(section, 'slot-filled', { x: 480, y: -350, width: 148, height: 148 });
  picture(section, 'tile-dashed', { x: 650, y: -350, width: 140, height: 134 });
  tile(section, { name: 'tile', tone: 'dish', x: 800, y: -350 });
  tile(section, { name: 'tinted', color: '#FFF0C4', x: 940, y: -350 });
  caption(section, 'slots, tiles', 620, -450);
}

export function showRows(page: GalleryPage): void {
  const section = page.section('List rows, tips, bubbles', 1120);
  taskRow(section, -84, { name: '第一杯饮品', hint: '把红茶和牛奶放进调饮杯，调出奶茶。', progress: 0.5 });
  taskRow(section, -250, { name: '泡出红茶', hint: '把茶叶放进热水里。', progress: 1 });
  speechBubble(section, { name: 'bubble', text: '再点一下，就能开调啦~', x: 250, y: -390, width: 440 });
  tipPlate(section, { name: 'tip', text: '已收下【柠檬红茶】饮签！', x: 760, y: -390 });
  noteStrip(section, {
    name: 'granted',
    text: '第一杯饮品出品，任务开放，奖励金币 x120。',
    icon: 'gift',
    x: 516,
    y: -500,
    width: 760,
  });
  noteStrip(section, {
    name: 'running',
    text: '原料赠礼生效中',
    color: 'amber',
    icon: 'gift',
    x: 516,
    y: -580,
    width: 380,
  });
  const colors = ['green', 'amber', 'muted', 'pink'] as const;
  const words = ['达成', '提示', '说明', '标题 / 未达成'];
  const text = words.map((word, i) => `<color=${palette[colors[i]!]}>${word}</color>`).join(' · ');
  richText(section, { text, font: 'title', x: 516, y: -660, size: 31 });
  emptyListNote(section, { text: '暂无可上架的饮品', y: -870 }).x = 516;
  const star = picture(section, 'sparkle', { x: 940, y: -640, width: 40, height: 40, color: '#FFD34D' }).node;
  tween(star).to(0.7, { scale: 1.3 }, { easing: 'sineInOut' }).to(0.7, { scale: 1 }).repeatForever().start();
}

function taskRow(section: GameNode, y: number, task: { name: string; hint: string; progress: number }): void {
  const done = task.progress === 1;
  const { node } = listRow(section, { name: task.name, x: 516, y, width: 960, height: 150, done });
  title(node, { text: task.name, x: -450, y: 42, size: 33, align: 'left' });
  label(node, { text: task.hint, x: -450, y: 2, size: 25, color: palette.muted, align: 'left' });
  progressBar(node, {
    name: 'progress',
    x: -230,
    y: -44,
    width: 440,
    height: 26,
    color: done ? 'green' : 'pink',
    progress: task.progress,
  });
  const reward = tile(node, { name: 'reward', x: 170, width: 104, height: 104, color: '#FFF0C4' }).node;
  picture(reward, 'icon-coin', { y: 16, width: 54, height: 54 });
  title(reward, { text: 'x120', y: -29, size: 24 });
  button(node, {
    name: 'act',
    text: done ? '领取' : '追踪',
    look: done ? 'main' : 'highlight',
    x: 360,
    width: 160,
    height: 88,
  });
}

const grounds: readonly [name: PictureName, width: number, height: number][] = [
  ['section', 220, 150],
  ['inner-card', 220, 150],
  ['status-pill', 220, 64],
  ['caption-plate', 180, 44],
  ['tip-plate', 220, 56],
  ['strip-dashed', 220, 40],
  ['pedestal', 220, 64],
  ['scroll-track', 8, 120],
  ['scroll-handle', 8, 60],
];

export function showGrounds(page: GalleryPage): void {
  const section = page.section('Grounds', 640);
  grounds.forEach(([name, width, height], i) => {
    const [x, y] = [150 + (i % 4) * 244, -80 - Math.floor(i / 4) * 176];
    picture(section, name, { x, y, width, height });
    caption(section, name, x, y - 94);
  });
}
