import { tween } from '@engine';
import {
  advertButton,
  type ButtonLook,
  button,
  categoryChip,
  closeButton,
  countBadge,
  entranceButton,
  entryDot,
  gainBadge,
  iconNames,
  inputField,
  label,
  newBadge,
  numberBadge,
  palette,
  picture,
  pictureButton,
  plusButton,
  priceButton,
  progressBar,
  progressRing,
  qualityTag,
  redDot,
  roundEntry,
  scrollStrip,
  setClaimable,
  setPrice,
  setStar,
  setSwitch,
  setTabSelected,
  starButton,
  switchButton,
  tab,
  title,
} from '@loader/kit';
import { caption, type GalleryPage } from './GalleryPage';

const looks: readonly { look: ButtonLook; text: string; note: string }[] = [
  { look: 'main', text: '开始调制', note: 'main: one a screen' },
  { look: 'highlight', text: '保留调整', note: 'highlight' },
  { look: 'plain', text: '清空重选', note: 'plain' },
  { look: 'rewarded', text: '双倍领取', note: 'rewarded video' },
];

export function showButtons(page: GalleryPage): void {
  const section = page.section('Buttons', 1040);
  looks.forEach(({ look, text, note }, i) => {
    const x = 150 + i * 244;
    const icon = look === 'rewarded' ? 'advert' : undefined;
    button(section, { name: look, look, text, icon, x, y: -50, width: 228 });
    caption(section, note, x, -120);
    const pressed = picture(section, `button-${look}-pressed`, { x, y: -184, width: 217, height: 87 });
    title(pressed.node, { text, size: 35, color: look === 'main' ? palette.white : palette.ink });
    const off = button(section, { name: `${look} off`, look, text, x, y: -304, width: 228 });
    off.interactable = false;
  });
  caption(section, 'pressed', 516, -244);
  caption(section, 'switched off', 516, -370);

  button(section, {
    name: 'large',
    look: 'main',
    text: '开始调制',
    x: 206,
    y: -450,
    width: 364,
    height: 112,
    size: 52,
  });
  button(section, { name: 'small', look: 'plain', text: '升 级', x: 470, y: -450, width: 126, height: 58 });
  priceButton(section, { price: '120', x: 640, y: -450 });
  setPrice(priceButton(section, { price: '', x: 820, y: -450 }), '96', true);
  closeButton(section, { name: 'close', x: 960, y: -450 });

  roundEntry(section, { name: 'settings', text: '设置', icon: 'settings', x: 80, y: -584 });
  entryDot(roundEntry(section, { name: 'journal', text: '吧台手账', icon: 'journal', x: 216, y: -584 }).node);
  const entrances = [
    ['任务', 'task', 'blue'],
    ['奇遇', 'encounter', 'purple'],
    ['图鉴', 'collection', 'amber'],
    ['饮品街', 'food-street', 'pink'],
  ] as const;
  entrances.forEach(([text, icon, color], i) => {
    const entrance = entranceButton(section, { name: text, text, icon, color, x: 384 + i * 166, y: -604 });
    if (i === 0) numberBadge(entrance.node, { text: '3', x: 54, y: 62 });
    if (i === 1) {
      progressRing(entrance.node, { name: 'ring', y: 14, progress: 0.7 });
      countBadge(entrance.node, { text: '3/8', x: 48, y: 62 });
    }
  });
  plusButton(section, { name: 'plus', x: 1000, y: -604 });

  advertButton(section, { name: 'advert', text: '📺 看视频再领一份', x: 230, y: -780, width: 400 });
  setClaimable(button(section, { name: 'claim', look: 'main', text: '领取', x: 590, y: -780, width: 220 }).node, true);
  setClaimable(
    button(section, { name: 'take', look: 'main', text: '领取', x: 850, y: -780, width: 150, height: 60 }).node,
    true,
  );
  label(section, { text: '✔ 完成 ✗ ✦ ☾ ◐ ★ ♥ 📺 🏆 🐾', x: 290, y: -890 });
  title(section, { text: '✔ 完成 🎉', color: palette.white, outline: palette.plum, x: 800, y: -890 });
}

export function showControls(page: GalleryPage): void {
  const section = page.section('Tabs, switches, bars, badges', 740);
  const tabs = ['全部', '原料', '小料'].map((text, i) => tab(section, { name: text, text, x: 100 + i * 152, y: -50 }));
  for (const one of tabs) {
    one.registerClickCallback(() => {
      for (const { node } of tabs) setTabSelected(node, node === one.node);
    });
  }
  setTabSelected(tabs[0]!.node, true);
  redDot(tabs[2]!.node, { x: 62, y: 40 });
  for (const [i, on] of [true, false].entries()) {
    let state = on;
    const one = switchButton(section, { name: `switch${i}`, on, x: 590 + i * 150, y: -50 });
    one.registerClickCallback(() => {
      state = !state;
      setSwitch(one.node, state);
    });
  }
  const ring = progressRing(section, { name: 'ring', x: 940, y: -60 });
  tween(ring).to(2, { progress: 1 }, { easing: 'sineInOut' }).to(0.4, { progress: 0 }).repeatForever().start();

  progressBar(section, { name: 'started', x: 230, y: -150, progress: 0.62, text: '31/50' });
  progressBar(section, { name: 'full', x: 230, y: -196, progress: 1, color: 'green', text: '集齐' });
  const moving = progressBar(section, { name: 'moving', x: 230, y: -242, height: 24 });
  tween(moving).to(3, { progress: 1 }).to(0.3, { progress: 0 }).repeatForever().start();

  redDot(section, { x: 490, y: -160 });
  numberBadge(section, { text: '3', x: 550, y: -160 });
  numberBadge(section, { text: '99+', x: 620, y: -160 });
  newBadge(section, { x: 706, y: -160 });
  gainBadge(section, { text: '+3新调', x: 810, y: -160 });
  for (const [i, category] of (['ingredient', 'seasoning', 'method', 'flavor', 'dish'] as const).entries()) {
    categoryChip(section, category, { x: 490 + i * 50, y: -226 });
  }
  for (const [i, quality] of ([1, 2, 3, 4] as const).entries()) {
    qualityTag(section, quality, { x: 120 + i * 180, y: -320 });
  }
  for (const [i, on] of [true, false].entries()) {
    let state = on;
    const star = starButton(section, { on, x: 860 + i * 80, y: -320 });
    star.registerClickCallback(() => {
      state = !state;
      setStar(star.node, state);
    });
  }
  inputField(section, { name: 'search', placeholder: '请输入名称', icon: 'search', x: 230, y: -450, width: 400 });
  button(section, { name: 'clear', text: '清空', x: 520, y: -450, width: 130, height: 80 });
  pictureButton(section, 'sign-remove', { name: 'remove', size: 40, x: 640, y: -450 });

  const strip = scrollStrip(section, { name: 'strip', x: 516, y: -580, width: 960, height: 120 });
  strip.content.width = 8 * 212;
  for (let i = 0; i < 8; i++)
    tab(strip.content, { name: `volume${i}`, text: `第${i + 1}卷`, x: 106 + i * 212, width: 200 });
}

export function showIcons(page: GalleryPage): void {
  const section = page.section('Icons', 640);
  iconNames.forEach((name, i) => {
    const [x, y] = [80 + (i % 9) * 109, -50 - Math.floor(i / 9) * 134];
    picture(section, `icon-${name}`, { x, y, width: 76, height: 76 });
    title(section, { text: name, x, y: y - 58, size: 17 });
  });
}
