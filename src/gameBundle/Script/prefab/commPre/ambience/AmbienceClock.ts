import { engine, slowBeat } from '@engine';
import {
  type AtmospherePeriod,
  getActiveAtmospherePeriod,
  getActiveAtmosphereWeather,
  notifyAtmosphereWeatherChanged,
  subscribeAtmosphereMode,
  subscribeAtmosphereWeather,
} from '@loader/service/ambience/AtmosphereTimePeriod';
import type { AtmosphereWeather } from '@loader/service/ambience/weather';

/** After a stall nothing jumps further than it goes in this time. */
const LONGEST_STEP_SECONDS = 0.1;
const POLL_SECONDS = 60;

/** The time of a scene, which passes only while the scene is shown, and the light and weather that it stands in. */
export class AmbienceClock {
  period: AtmospherePeriod = getActiveAtmospherePeriod();
  weather: AtmosphereWeather = getActiveAtmosphereWeather();
  /** Seconds. */
  elapsed = 0;

  /** In the time of all frames: while a scene is hidden, evening comes too. */
  private polledAt = engine.clock.frameTime;
  private readonly unsubscribers = [
    subscribeAtmosphereMode((_mode, period) => this.change(period, this.weather)),
    subscribeAtmosphereWeather((_mode, weather) => this.change(this.period, weather)),
  ];

  /** `onChange` also follows a choice of the player that leaves the period as it was. */
  constructor(
    private readonly onChange: () => void,
    private readonly beat = slowBeat,
  ) {
    // While a device sleeps, the frames' time may stand still.
    engine.onShow(this.poll, this);
  }

  /** The step of what moves gently; 0 in a frame in which it rests. */
  get slowStep(): number {
    return Math.min(LONGEST_STEP_SECONDS, this.beat.seconds);
  }

  /** Answers the seconds by which things move in this frame. */
  advance(dt: number): number {
    const step = Math.min(LONGEST_STEP_SECONDS, dt);
    this.elapsed += step;
    if (engine.clock.frameTime - this.polledAt >= POLL_SECONDS) this.poll();
    return step;
  }

  stop(): void {
    engine.offAppEvents(this);
    for (const unsubscribe of this.unsubscribers) unsubscribe();
  }

  private poll(): void {
    this.polledAt = engine.clock.frameTime;
    const period = getActiveAtmospherePeriod();
    const weather = getActiveAtmosphereWeather();
    if (weather !== this.weather) {
      this.period = period;
      // This clock is among those who hear of it.
      notifyAtmosphereWeatherChanged(weather);
    } else if (period !== this.period) {
      this.change(period, weather);
    }
  }

  private change(period: AtmospherePeriod, weather: AtmosphereWeather): void {
    this.period = period;
    this.weather = weather;
    this.onChange();
  }
}
