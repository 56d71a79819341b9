import type { WebView } from '../core/ui/WebView';
import type { CanvasFrame } from './CanvasFrame';
import { isCovered, placeOnPage } from './ScreenPlaces';
import { webAddress } from './webAddress';

/** Shows web pages over the canvas, locked up so that they cannot touch the game. */
export class WebViewFrames {
  private readonly frames = new Map<WebView, HTMLElement>();

  constructor(private readonly canvasFrame: CanvasFrame) {}

  /** Puts a frame on each of the views that are running; called after each frame of the game. */
  follow(running: readonly WebView[]): void {
    for (const [view, element] of this.frames) {
      if (running.includes(view) && element.dataset.url === view.url) continue;
      element.remove();
      this.frames.delete(view);
    }
    for (const view of running) {
      const element = this.frames.get(view) ?? this.open(view);
      if (!element) continue;
      const { x, y, width, height } = placeOnPage(this.canvasFrame, view.node);
      const { style } = element;
      style.transform = `translate(${x}px, ${y}px)`;
      style.width = `${width}px`;
      style.height = `${height}px`;
      style.visibility = isCovered(view.node) ? 'hidden' : 'visible';
    }
  }

  private open(view: WebView): HTMLElement | null {
    const address = webAddress(view.url);
    if (!address) return null;
    const element = document.createElement('div');
    element.className = 'web-view';
    element.dataset.url = view.url;
    const page = document.createElement('iframe');
    page.setAttribute('sandbox', 'allow-scripts allow-popups');
    page.referrerPolicy = 'no-referrer';
    page.src = address;
    // Some pages refuse to be shown inside another one, and nobody is told.
    const link = document.createElement('a');
    link.href = address;
    link.target = '_blank';
    link.rel = 'noopener noreferrer';
    link.textContent = '在浏览器中打开';
    element.append(page, link);
    this.canvasFrame.stage.append(element);
    this.frames.set(view, element);
    return element;
  }
}
