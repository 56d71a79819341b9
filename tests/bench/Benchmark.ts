/** One named measurement. Files `tests/bench/*.bench.ts` export one, or a list, as their default. */
export interface Benchmark {
  name: string;
  /** What one run measures, empty for a plain number; the table also shows it beside `limit`. */
  unit: 'ms' | 'KB' | 'MB' | '%' | '';
  /** Runs in the table; 300 when left out. */
  runs?: number;
  /** The median should not be above this. */
  limit?: number;
  /** Prepares once. What it answers ends the measurement. */
  setup?(): Promise<undefined | (() => void)> | undefined | (() => void);
  /** Only the time of this call counts. */
  run?(): void | Promise<void>;
  /** Instead of `run`: times that were taken elsewhere, such as inside a browser. */
  samples?(): Promise<number[]>;
}
