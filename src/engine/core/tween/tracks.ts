import type { Point } from '../geometry';

/** One property on its way from one value to another. */
export interface Track {
  apply(ratio: number): void;
}

type Fields = Record<string, unknown>;

const channelsOf = (color: string): [number, number, number] => {
  const value = Number.parseInt(color.slice(1, 7), 16);
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
};

class NumberTrack implements Track {
  private readonly from: number;

  constructor(
    private readonly target: Fields,
    private readonly key: string,
    private readonly to: number,
  ) {
    this.from = Number(target[key]);
  }

  apply(ratio: number): void {
    this.target[this.key] = ratio === 1 ? this.to : this.from + (this.to - this.from) * ratio;
  }
}

class ColorTrack implements Track {
  private readonly from: [number, number, number];
  private readonly to: [number, number, number];

  constructor(
    private readonly target: Fields,
    private readonly key: string,
    to: string,
  ) {
    this.from = channelsOf(String(target[key]));
    this.to = channelsOf(to);
  }

  apply(ratio: number): void {
    let value = 1;
    for (let i = 0; i < 3; i++) {
      const channel = Math.round(this.from[i]! + (this.to[i]! - this.from[i]!) * ratio);
      value = value * 256 + Math.min(255, Math.max(0, channel));
    }
    this.target[this.key] = `#${value.toString(16).slice(1).toUpperCase()}`;
  }
}

/** Adds its share each time, so that several run side by side on one property. */
export class ShareTrack implements Track {
  private given = 0;

  constructor(
    private readonly target: Fields,
    private readonly key: string,
    private readonly shareAt: (ratio: number) => number,
  ) {}

  apply(ratio: number): void {
    const due = this.shareAt(ratio);
    this.target[this.key] = Number(this.target[this.key]) + due - this.given;
    this.given = due;
  }
}

export function tracksTo(target: object, goals: object): Track[] {
  return Object.entries(goals).flatMap(([key, goal]): Track[] => {
    const fields = target as Fields;
    if (typeof goal === 'string') return [new ColorTrack(fields, key, goal)];
    if (key === 'position') {
      const { x, y } = goal as Point;
      return [new NumberTrack(fields, 'x', x), new NumberTrack(fields, 'y', y)];
    }
    return [new NumberTrack(fields, key, Number(goal))];
  });
}

export function tracksBy(target: object, changes: object): Track[] {
  return Object.entries(changes).flatMap(([key, change]): Track[] => {
    const share = (field: string, amount: number) => new ShareTrack(target as Fields, field, (t) => amount * t);
    if (key === 'position') return [share('x', (change as Point).x), share('y', (change as Point).y)];
    return [share(key, Number(change))];
  });
}
