import { GameNode, Prefab, Sprite, Widget } from '@engine';
import { FirstNode } from '../Script/boot/FirstNode';
import { loadingBackdrop } from '../Script/boot/loadingBackdrop';
import { loadingBar } from '../Script/boot/loadingBar';
import { Texts } from '../Script/common/Texts';
import { box, label, palette, screenSized, title } from '../Script/kit';

const HEALTH_ADVICE =
  '健康游戏忠告 抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。 适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。';

export default new Prefab('firstNode', () => {
  const root = screenSized(new GameNode('firstNode'));
  loadingBackdrop(root);

  const titleNode = box(root, { name: 'title', y: 250, width: 760, height: 620 });
  titleNode.addComponent(Sprite);

  // Over the counter, whatever the height of the screen.
  const counter = box(root, { name: 'loading', width: 1080, height: 480, anchorY: 0 });
  counter.addComponent(Widget, { bottom: 0, emptyFoot: 70 });
  const progress = box(counter, { name: 'progress' });
  const bar = loadingBar(progress, { name: 'progressBar', y: 380, width: 760, height: 46 });
  const status = title(progress, {
    name: 'progressLab',
    text: '正在检测更新',
    y: 306,
    size: 40,
    color: palette.white,
    outline: palette.plum,
  });
  const hint = label(progress, {
    name: 'gameHintLab',
    text: Texts.launchScene.loadingTitle,
    y: 248,
    size: 32,
    color: palette.cream,
  });
  label(counter, { name: 'versionNode', text: HEALTH_ADVICE, y: 110, size: 28, width: 980, color: '#FFE9D2' });

  root.addComponent(FirstNode, { titleNode, progressBar: bar, progressLab: status, gameHintLab: hint });
  return root;
});
