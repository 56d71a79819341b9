import { engine } from '@engine';

export type LogFields = Record<string, unknown>;

export interface DebugLoggerOptions {
  /** Off: info lines are dropped; warnings are always written. */
  enabled: boolean;
  channelId?: string;
}

/** Writes short English messages with a record of fields, per area of the game. */
export class DebugLogger {
  constructor(
    private readonly options: DebugLoggerOptions,
    private readonly area = 'Game',
  ) {}

  info(message: string, fields: LogFields = {}): void {
    if (this.options.enabled) engine.log.info(this.prefix(message), fields);
  }

  warn(message: string, fields: LogFields = {}): void {
    engine.log.warn(this.prefix(message), fields);
  }

  child(area: string): DebugLogger {
    return new DebugLogger(this.options, area);
  }

  private prefix(message: string): string {
    return `[${this.area}] ${message}`;
  }
}
