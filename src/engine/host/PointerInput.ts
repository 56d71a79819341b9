import { host } from '../core/host/Host';
import { input } from '../core/touch/TouchInput';
import { turnWheel } from '../core/ui/turnWheel';
import { view } from '../core/ui/View';
import type { CanvasFrame } from './CanvasFrame';
import type { DomTextInput } from './DomTextInput';
import { pageToWorld } from './ScreenPlaces';

interface Touch {
  id: number;
  /** The canvas as the touch began: it moves when a keyboard comes or goes, which is no move of the finger. */
  canvas: DOMRect;
}

/** CSS pixels of a line and of a page, for mice that count in those. */
const WHEEL_STEPS = [1, 32, 600];

const timeOf = (event: Event) => host.clock.timeOf?.(event);

/** Brings fingers and the mouse on the canvas to the game. The first finger down is touch 0, as the mouse is. */
export function listenToPointers(canvas: HTMLCanvasElement, frame: CanvasFrame, textInput: DomTextInput): void {
  const touches = new Map<number, Touch>();
  const worldOf = (event: MouseEvent, { left, top }: DOMRect) =>
    pageToWorld(frame, event.clientX - left, event.clientY - top);
  const end = (event: PointerEvent, how: 'touchEnd' | 'touchCancel') => {
    const touch = touches.get(event.pointerId);
    if (!touch) return;
    touches.delete(event.pointerId);
    const { x, y } = worldOf(event, touch.canvas);
    const send = () => input[how](touch.id, x, y, timeOf(event));
    // Whoever scrolls goes on typing.
    if (how === 'touchEnd' && !input.isClaimed(touch.id)) textInput.passTap(send);
    else send();
  };
  canvas.addEventListener('pointerdown', (event) => {
    if (event.button !== 0) return;
    // The finger may leave the canvas and still be heard.
    if (event.isTrusted) canvas.setPointerCapture(event.pointerId);
    const taken = new Set([...touches.values()].map((touch) => touch.id));
    let id = 0;
    while (taken.has(id)) id++;
    const touch = { id, canvas: canvas.getBoundingClientRect() };
    touches.set(event.pointerId, touch);
    const { x, y } = worldOf(event, touch.canvas);
    input.touchStart(id, x, y, timeOf(event));
  });
  canvas.addEventListener('pointermove', (event) => {
    const touch = touches.get(event.pointerId);
    if (!touch) return;
    const { x, y } = worldOf(event, touch.canvas);
    input.touchMove(touch.id, x, y, timeOf(event));
  });
  canvas.addEventListener('pointerup', (event) => end(event, 'touchEnd'));
  canvas.addEventListener('pointercancel', (event) => end(event, 'touchCancel'));
  canvas.addEventListener(
    'wheel',
    (event) => {
      // With the key held the browser zooms.
      if (event.ctrlKey) return;
      event.preventDefault();
      const units = (WHEEL_STEPS[event.deltaMode]! * frame.ratio) / view.viewport().scale;
      turnWheel(worldOf(event, canvas.getBoundingClientRect()), { x: event.deltaX * units, y: event.deltaY * units });
    },
    { passive: false },
  );
  // It comes after a finger's tap, and would take the focus from a field that the tap has opened elsewhere.
  canvas.addEventListener('mousedown', (event) => event.preventDefault());
  canvas.addEventListener('contextmenu', (event) => event.preventDefault());
}
