/*
 * Builds the full-screen layer of the tutorial from five views: the dimming mask, the input guard,
 * the hand gesture, the bubble and the dialog. Each builder adds a screen-sized child and returns
 * the component on it, and TutorialGuideLayer receives all five. The builders run in the order of
 * the properties, so this order is also the order of the children, with the mask first and the
 * dialog last.
 */
import { BlockInput, GameNode, Prefab } from '@engine';
import {
  box,
  bubbleTail,
  bundlePicture,
  button,
  label,
  palette,
  picture,
  progressRing,
  screenSized,
} from '@loader/kit';
import { ClickPulse } from '../../Script/prefab/tutorialGuide/ClickPulse';
import { FocusGlow } from '../../Script/prefab/tutorialGuide/FocusGlow';
import { TutorialBubbleView } from '../../Script/prefab/tutorialGuide/TutorialBubbleView';
import { TutorialDialogView } from '../../Script/prefab/tutorialGuide/TutorialDialogView';
import { TutorialGestureView } from '../../Script/prefab/tutorialGuide/TutorialGestureView';
import { TutorialGuideLayer } from '../../Script/prefab/tutorialGuide/TutorialGuideLayer';
import { TutorialInputGuard } from '../../Script/prefab/tutorialGuide/TutorialInputGuard';
import { TutorialMaskFocusView } from '../../Script/prefab/tutorialGuide/TutorialMaskFocusView';

/**
 * Opacity of the four strips around a spotlight. They are darker than the full dim at 105, so the
 * focused place stands out.
 */
const SPOTLIGHT_DIM = 150;
/** A dialog leaves the bar to be seen. */
const DIALOG_DIM = 105;
const HAND_SIZE = 150;
const PANEL = { width: 900, height: 290 };

/** Guides a new player, one step at a time. */
export default new Prefab('tutorialGuideLayer', () => {
  const root = screenSized(new GameNode('tutorialGuideLayer'));
  root.addComponent(TutorialGuideLayer, {
    mask: maskFocusView(root),
    guard: inputGuard(root),
    gesture: gestureView(root),
    bubble: bubbleView(root),
    dialog: dialogView(root),
  });
  return root;
});

/**
 * Makes one dim for the whole screen and a set of four strips with a corner picture that can frame
 * an opening. Only the full dim gets its size here; the strips have none yet, because it depends
 * on the place in focus.
 */
function maskFocusView(parent: GameNode): TutorialMaskFocusView {
  const view = screenSized(box(parent, { name: 'tutorialMaskFocusView' }));
  const dim = (name: string, opacity: number) => picture(view, 'white', { name, color: palette.dim, opacity }).node;
  return view.addComponent(TutorialMaskFocusView, {
    fullDim: screenSized(dim('FullDim', DIALOG_DIM)),
    maskTop: dim('MaskTop', SPOTLIGHT_DIM),
    maskBottom: dim('MaskBottom', SPOTLIGHT_DIM),
    maskLeft: dim('MaskLeft', SPOTLIGHT_DIM),
    maskRight: dim('MaskRight', SPOTLIGHT_DIM),
    maskCorners: picture(view, 'corners', { name: 'MaskCorners', color: palette.dim }).node,
    focusFrameSecondary: picture(view, 'card-ring', { name: 'FocusFrameSecondary' }).node,
    focusFramePrimary: box(view, { name: 'FocusFramePrimary' }).addComponent(FocusGlow),
    clickPulse: box(view, { name: 'ClickPulse' }).addComponent(ClickPulse),
  });
}

/**
 * Each blocker carries a BlockInput. The full blocker covers the screen, while the other two get
 * neither size nor position here.
 */
function inputGuard(parent: GameNode): TutorialInputGuard {
  const view = screenSized(box(parent, { name: 'tutorialInputGuard' }));
  const blocker = (name: string) => {
    const node = box(view, { name });
    node.addComponent(BlockInput);
    return node;
  };
  return view.addComponent(TutorialInputGuard, {
    fullTouchBlocker: screenSized(blocker('FullTouchBlocker')),
    allowedTouchArea: blocker('AllowedTouchArea'),
    dragTouchProxy: blocker('DragTouchProxy'),
  });
}

function gestureView(parent: GameNode): TutorialGestureView {
  const view = screenSized(box(parent, { name: 'tutorialGestureView' }));
  // The ring and the icon are siblings under this node: moving it moves both, but an animation of
  // the icon leaves the ring as it is.
  const handRoot = box(view, { name: 'HandRoot' });
  const holdRing = progressRing(handRoot, { name: 'HoldRing', radius: 58, thickness: 16 });
  const handIcon = box(handRoot, { name: 'HandIcon' });
  const hand = box(handIcon, { name: 'Hand' });
  // The fingertip of the picture lies in the icon's origin.
  picture(hand, 'icon-hand', { x: 0.2 * HAND_SIZE, y: -0.44 * HAND_SIZE, width: HAND_SIZE, height: HAND_SIZE });
  return view.addComponent(TutorialGestureView, { handRoot, handIcon, hand, holdRing });
}

function bubbleView(parent: GameNode): TutorialBubbleView {
  const view = screenSized(box(parent, { name: 'tutorialBubbleView' }));
  // The tail and the label are children of the panel, so they move along with it.
  const bubblePanel = picture(view, 'bubble', { name: 'BubblePanel' }).node;
  const arrow = bubbleTail(bubblePanel);
  const bubbleLabel = label(bubblePanel, { name: 'BubbleLabel', size: 40, lineHeight: 54, bold: true });
  return view.addComponent(TutorialBubbleView, { bubblePanel, bubbleLabel, arrow });
}

function dialogView(parent: GameNode): TutorialDialogView {
  const view = screenSized(box(parent, { name: 'tutorialDialogView' }));
  const dialogPanel = box(view, { name: 'DialogPanel', ...PANEL });
  // The cat is centred at 145 + 66 = 211 and reaches down to 96, which is 49 below the panel's
  // upper edge. It is added before the ground, so that it seems to stand behind the panel.
  const cat = { x: -300, y: PANEL.height / 2 + 66, width: 230, height: 230 };
  bundlePicture(dialogPanel, { name: 'Speaker', path: 'ui/mainUI/naigai_cat', ...cat });
  // Blocks input on the panel itself. The buttons are added after it and so come later among the
  // siblings.
  picture(dialogPanel, 'panel', { name: 'Ground', ...PANEL }).node.addComponent(BlockInput);
  const contentLabel = label(dialogPanel, { name: 'ContentLabel', y: 24, size: 40, lineHeight: 58, bold: true });
  // The buttons are centred on the panel's lower edge, half of their height hanging below it.
  const buttons = { y: -PANEL.height / 2, height: 96 };
  return view.addComponent(TutorialDialogView, {
    dialogPanel,
    contentLabel,
    continueButton: button(dialogPanel, {
      name: 'ContinueButton',
      labelName: 'ContinueLabel',
      text: '继续',
      look: 'main',
      width: 300,
      ...buttons,
    }),
    skipButton: button(dialogPanel, {
      name: 'SkipButton',
      labelName: 'SkipLabel',
      text: '跳过',
      x: 290,
      width: 180,
      ...buttons,
    }),
  });
}
