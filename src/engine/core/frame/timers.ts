import { scheduler } from './Scheduler';

const cancels = new Map<number, () => void>();
let nextId = 1;

function set(fn: () => void, ms: number, repeat: number): number {
  const id = nextId++;
  const run = () => {
    if (repeat === 0) cancels.delete(id);
    fn();
  };
  cancels.set(id, scheduler.set(null, run, { interval: ms / 1000, repeat }));
  return id;
}

function clear(id: number): void {
  cancels.get(id)?.();
  cancels.delete(id);
}

/** Gives up on an answer from outside. The frame after a long pause counts as one second, so time asleep is none. */
function setAnswerLimit(giveUp: () => void, seconds: number): number {
  let left = seconds;
  const id = set(
    () => {
      if (--left > 0) return;
      clear(id);
      giveUp();
    },
    1000,
    Number.POSITIVE_INFINITY,
  );
  return id;
}

/** Timers outside components. They run with the frames and end on a restart. */
export const timers = {
  setTimeout: (fn: () => void, ms: number): number => set(fn, ms, 0),
  clearTimeout: clear,
  setAnswerLimit,
  setInterval: (fn: () => void, ms: number): number => set(fn, ms, Number.POSITIVE_INFINITY),
  clearInterval: clear,
  wait: (ms: number): Promise<void> => new Promise((resolve) => set(resolve, ms, 0)),
};
