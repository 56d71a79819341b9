import { engine } from '@engine';
import { createListeners } from '../../common/createListeners';
import { readPreference, writePreference } from '../../settings/devicePreferences';
import { syncAmbientAudioForAtmosphere } from './ambientSound';
import { type AtmosphereWeather, getActiveWeather, toHourOfDay } from './weather';

/** The choice belongs to the device, not to the save. */
const MODE_KEY = 'drink_atmosphere_mode_v1';
/** In the order in which the journal's button steps through them. */
const MODES = ['auto', 'morning', 'day', 'dusk', 'night'] as const;

/** By the clock, or one period for good. */
export type AtmosphereMode = (typeof MODES)[number];
export type AtmospherePeriod = Exclude<AtmosphereMode, 'auto'>;

export interface AtmospherePeriodMeta {
  period: AtmospherePeriod;
  label: string;
  shortLabel: string;
  iconSymbol: string;
}

const PERIODS: Record<AtmospherePeriod, Omit<AtmospherePeriodMeta, 'period'>> = {
  morning: { label: '清晨', shortLabel: '晨', iconSymbol: '☀' },
  day: { label: '午间', shortLabel: '午', iconSymbol: '☀' },
  dusk: { label: '黄昏', shortLabel: '暮', iconSymbol: '◐' },
  night: { label: '微醺夜', shortLabel: '夜', iconSymbol: '☾' },
};

/** The hour at which each period begins, the latest first. */
const PERIOD_STARTS: readonly [hour: number, AtmospherePeriod][] = [
  [20, 'night'],
  [17, 'dusk'],
  [11, 'day'],
  [6, 'morning'],
];

type ModeListener = (mode: AtmosphereMode, period: AtmospherePeriod) => void;
type WeatherListener = (mode: 'auto', weather: AtmosphereWeather) => void;

let savedMode: AtmosphereMode | null = null;
const modeListeners = createListeners<Parameters<ModeListener>>();
const weatherListeners = createListeners<Parameters<WeatherListener>>();

export function resolvePeriodForHour(hour: number): AtmospherePeriod {
  return PERIOD_STARTS.find(([start]) => toHourOfDay(hour) >= start)?.[1] ?? 'night';
}

/** Follows the device's clock, as the light outside the player's window does; day and weather follow the corrected one. */
export function getActiveAtmospherePeriod(date = new Date(engine.clock.deviceNowMs())): AtmospherePeriod {
  const mode = getSavedAtmosphereMode();
  return mode === 'auto' ? resolvePeriodForHour(date.getHours()) : mode;
}

export function getSavedAtmosphereMode(): AtmosphereMode {
  savedMode ??= toMode(readPreference(MODE_KEY).trim());
  return savedMode;
}

/** Answers the period that holds from now on. */
export function setAtmosphereMode(mode: AtmosphereMode): AtmospherePeriod {
  savedMode = toMode(mode);
  writePreference(MODE_KEY, savedMode);
  const period = getActiveAtmospherePeriod();
  modeListeners.tell(savedMode, period);
  return period;
}

export function cycleAtmosphereMode(): { mode: AtmosphereMode; period: AtmospherePeriod } {
  const mode = MODES[MODES.indexOf(getSavedAtmosphereMode()) + 1] ?? MODES[0];
  return { mode, period: setAtmosphereMode(mode) };
}

function getAtmospherePeriodMeta(period: AtmospherePeriod): AtmospherePeriodMeta {
  return { period, ...PERIODS[period] };
}

export function getAtmosphereModeLabel(mode: AtmosphereMode, period: AtmospherePeriod): string {
  const { label, shortLabel } = getAtmospherePeriodMeta(period);
  return mode === 'auto' ? `自动·${shortLabel}` : label;
}

export function getActiveAtmosphereWeather(): AtmosphereWeather {
  return getActiveWeather();
}

/** Nothing here watches the clock: the view that sees the weather turn tells the others, and the sound follows. */
export function notifyAtmosphereWeatherChanged(weather: AtmosphereWeather): void {
  weatherListeners.tell('auto', weather);
  syncAmbientAudioForAtmosphere();
}

/** Answers the function that unsubscribes. */
export function subscribeAtmosphereMode(listener: ModeListener): () => void {
  return modeListeners.add(listener);
}

/** Answers the function that unsubscribes. */
export function subscribeAtmosphereWeather(listener: WeatherListener): () => void {
  return weatherListeners.add(listener);
}

function toMode(text: string): AtmosphereMode {
  return MODES.find((mode) => mode === text) ?? 'auto';
}
