import { engine } from '@engine';

/** Tells the requester of a dialog that it has gone. A failing callback is logged and stops nobody else. */
export function notifyClosed(subject: string, onClosed: (() => void) | null | undefined): void {
  try {
    onClosed?.();
  } catch (error) {
    engine.log.error(`[MainScene] ${subject}关闭回调执行失败`, error);
  }
}
