import type {
  CulinaryDailyState,
  CulinaryEffectInstance,
  CulinaryPendingEncounter,
  CulinaryPendingWheel,
  CulinaryTaskBonusBinding,
  DelayedEffectType,
} from './culinaryRecords';
import {
  type CulinaryState,
  readCulinaryState,
  type SavedCulinary,
  type SavedFlow,
  writeCulinaryState,
} from './culinarySavedForm';

/** The whole record at one moment; later changes do not reach it. */
export type CulinaryRuntimeSnapshot = CulinaryState;

/** What the culinary encounters remember of one account. It keeps its own order; the rules are the services'. */
export class CulinaryEncounterData {
  private state: CulinaryState;
  /** Tells apart the encounters of one second. */
  private culinaryInstanceSequence = 0;

  constructor(section?: unknown) {
    this.state = readCulinaryState(section);
  }

  /** The saved form; the constructor takes it again. */
  getSnapshot(): SavedCulinary {
    return writeCulinaryState(this.state);
  }

  getRuntimeSnapshot(): CulinaryRuntimeSnapshot {
    return this.state;
  }

  restoreRuntimeSnapshot(snapshot: CulinaryRuntimeSnapshot): void {
    this.state = snapshot;
  }

  private set(change: Partial<CulinaryState>): void {
    this.state = { ...this.state, ...change };
  }

  // ---------- delayed effects: of each type the oldest is in force, the others wait ----------

  getActiveEffects(): readonly CulinaryEffectInstance[] {
    return this.state.effects;
  }

  replaceActiveEffects(effects: readonly CulinaryEffectInstance[]): void {
    this.set({ effects });
  }

  /** They stay in the save and do nothing. */
  setLaterEffects(laterEffects: readonly CulinaryEffectInstance[]): void {
    this.set({ laterEffects });
  }

  getCurrentEffect(effectType: DelayedEffectType): CulinaryEffectInstance | undefined {
    return this.state.effects.find((effect) => effect.effectType === effectType);
  }

  getEffectByInstanceId(effectInstanceId: string): CulinaryEffectInstance | undefined {
    return this.state.effects.find((effect) => effect.effectInstanceId === effectInstanceId);
  }

  /** An effect without uses is refused: it could never leave its queue. */
  addEffect(effect: CulinaryEffectInstance, maxStackCount = 0): boolean {
    if (!(effect.remainingCount >= 1)) return false;
    const remainingCount = capUses(effect.remainingCount, maxStackCount);
    this.set({ effects: [...this.state.effects, { ...effect, remainingCount }] });
    return true;
  }

  /** Takes one use; false unless this very effect is in force. */
  consumeCurrentEffect(effectType: DelayedEffectType, effectInstanceId: string): boolean {
    return this.consumeCurrentEffectWithValue(effectType, effectInstanceId, 1, 0);
  }

  consumeCurrentEffectWithValue(
    effectType: DelayedEffectType,
    effectInstanceId: string,
    count: number,
    value: number,
  ): boolean {
    const current = this.getCurrentEffect(effectType);
    if (current?.effectInstanceId !== effectInstanceId || current.remainingCount < count) return false;
    const used = { ...current, remainingCount: current.remainingCount - count };
    if (used.remainingValue !== undefined) used.remainingValue = Math.max(0, used.remainingValue - value);
    const rest = used.remainingCount > 0 ? [used] : [];
    this.set({ effects: this.state.effects.flatMap((effect) => (effect === current ? rest : effect)) });
    return true;
  }

  // ---------- the day ----------

  getDailyState(): CulinaryDailyState {
    return this.state.day;
  }

  /** Starts the counts of another day; answers whether anything changed. */
  resetDailyState(dayKey: string): boolean {
    if (!dayKey || dayKey === this.state.day.date) return false;
    this.set({ day: { date: dayKey, encounterCount: 0, adCount: 0, wheelAdCount: 0 } });
    return true;
  }

  canTriggerEncounterToday(limit: number): boolean {
    return this.state.day.encounterCount < limit;
  }

  canWatchEncounterAdToday(limit: number): boolean {
    return this.state.day.adCount < limit;
  }

  canWatchWheelSecondAdToday(sharedLimit: number, wheelLimit: number): boolean {
    return this.canWatchEncounterAdToday(sharedLimit) && this.state.day.wheelAdCount < wheelLimit;
  }

  recordEncounterTriggered(): void {
    this.countToday('encounterCount');
  }

  recordEncounterAdWatched(): void {
    this.countToday('adCount');
  }

  recordWheelSecondAdWatched(): void {
    this.countToday('adCount');
    this.countToday('wheelAdCount');
  }

  private countToday(counter: Exclude<keyof CulinaryDailyState, 'date'>): void {
    const { day } = this.state;
    this.set({ day: { ...day, [counter]: day[counter] + 1 } });
  }

  // ---------- discoveries towards the next encounter ----------

  getSynthesizedElementProgressState(): { unifiedProgress: number } {
    return { unifiedProgress: this.state.unifiedProgress };
  }

  recordSynthesizedElementProgress(delta: number): { unifiedProgress: number } {
    this.setUnifiedProgress(this.state.unifiedProgress + delta);
    return this.getSynthesizedElementProgressState();
  }

  setUnifiedProgress(unifiedProgress: number): void {
    this.set({ unifiedProgress });
  }

  setBaselineSynthesizedElementCount(baselineCount: number): void {
    this.set({ baselineCount });
  }

  // ---------- what waits for the player ----------

  hasPendingCulinaryFlow(): boolean {
    return this.getPendingResumeType() !== '';
  }

  /** Which dialog to open; a wheel goes first. */
  getPendingResumeType(): 'wheel' | 'encounter' | '' {
    if (this.state.wheel) return 'wheel';
    return this.state.encounter ? 'encounter' : '';
  }

  getPendingEncounter(): CulinaryPendingEncounter | null {
    return this.state.encounter;
  }

  getPendingWheel(): CulinaryPendingWheel | null {
    return this.state.wheel;
  }

  setPendingEncounter(encounter: CulinaryPendingEncounter | null): void {
    this.set({ encounter });
  }

  setPendingWheel(wheel: CulinaryPendingWheel | null): void {
    this.set({ wheel });
  }

  /** Hands the flow of the loaded save to the launch, which rebuilds it from today's tables. */
  takeSavedFlow(): SavedFlow | null {
    const { savedFlow } = this.state;
    this.set({ savedFlow: null });
    return savedFlow;
  }

  nextInstanceSequence(): number {
    return ++this.culinaryInstanceSequence;
  }

  hasSettlementKey(key: string): boolean {
    return this.state.settlementKeys.includes(key);
  }

  addSettlementKey(key: string): void {
    this.set({ settlementKeys: [...this.state.settlementKeys, key] });
  }

  // ---------- earlier encounters, so that the next one is different ----------

  getSmokeStreak(): number {
    return this.state.smokeStreak;
  }

  setSmokeStreak(smokeStreak: number): void {
    this.set({ smokeStreak });
  }

  getRecentEncounterIds(): readonly string[] {
    return this.state.recentEncounterIds;
  }

  recordRecentEncounter(encounterId: string, max: number): void {
    this.set({ recentEncounterIds: [...this.state.recentEncounterIds, encounterId].slice(-max) });
  }

  getLastPremiumEffectType(): string {
    return this.state.lastPremiumEffectType;
  }

  setLastPremiumEffectType(lastPremiumEffectType: string): void {
    this.set({ lastPremiumEffectType });
  }

  // ---------- finished tasks that hold a use of the task bonus ----------

  getTaskBonusBindings(): readonly CulinaryTaskBonusBinding[] {
    return this.state.bindings;
  }

  getTaskBonusBinding(taskId: string): CulinaryTaskBonusBinding | undefined {
    return this.state.bindings.find((binding) => binding.taskId === taskId);
  }

  addTaskBonusBinding(taskId: string, effectInstanceId: string): boolean {
    if (!taskId || !effectInstanceId || this.getTaskBonusBinding(taskId)) return false;
    this.set({ bindings: [...this.state.bindings, { taskId, effectInstanceId }] });
    return true;
  }

  removeTaskBonusBinding(taskId: string): boolean {
    if (!this.getTaskBonusBinding(taskId)) return false;
    this.set({ bindings: this.state.bindings.filter((binding) => binding.taskId !== taskId) });
    return true;
  }

  /** Takes the use that a claimed task holds. False when it holds one that is not of this effect, or not in force. */
  consumeTaskBonus(taskId: string, effectId: string, bonusAmount: number): boolean {
    const instanceId = this.getTaskBonusBinding(taskId)?.effectInstanceId;
    if (!instanceId) return true;
    return (
      this.getEffectByInstanceId(instanceId)?.effectId === effectId &&
      this.consumeCurrentEffectWithValue('task_bonus', instanceId, 1, bonusAmount) &&
      this.removeTaskBonusBinding(taskId)
    );
  }
}

/** A limit of 0 is none. */
export function capUses(count: number, maxStackCount = 0): number {
  return maxStackCount > 0 ? Math.min(count, maxStackCount) : count;
}
