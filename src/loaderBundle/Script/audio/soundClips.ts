const CLIPS: ReadonlyMap<string, string> = new Map([
  ['ui_button_primary', 'music/click'],
  ['ui_tool_click', 'music/click'],
  ['ui_chip_toggle', 'music/click'],
  ['ui_remove_slot', 'music/click'],
  ['ui_pick_element', 'music/pick_1'],
  ['ui_pick_slot_1', 'music/pick_1'],
  ['ui_pick_slot_2', 'music/pick_2'],
  ['ui_pick_slot_3', 'music/pick_3'],
  ['ui_pick_slot_4', 'music/pick_4'],
  ['ui_cup_poke', 'music/cup_poke'],
  ['sfx_merge_failed', 'music/wrong'],
  ['sfx_merge_success', 'music/cooking'],
  ['sfx_merge_success_new', 'music/cooking'],
  ['sfx_recipe_normal', 'music/cooking'],
  ['sfx_recipe_highlight', 'music/cooking'],
  ['sfx_recipe_celebration', 'music/cooking'],
  ['sfx_merge_ice_shake', 'music/merge_ice_shake'],
  ['sfx_merge_sparkle_pour', 'music/merge_sparkle_pour'],
  ['sfx_merge_brew_boil', 'music/merge_brew_boil'],
  ['sfx_merge_stir_chime', 'music/merge_stir_chime'],
  ['sfx_merge_gather', 'music/gather'],
  ['sfx_merge_show', 'music/show'],
  ['ambient_rain', 'music/ambient_rain'],
  ['ambient_bar', 'music/ambient_bar'],
]);

/** Everything but music and ambience: short, and heard at once or not at all. */
export const SHORT_CLIPS: readonly string[] = [
  ...new Set([...CLIPS].flatMap(([id, clip]) => (id.startsWith('ambient_') ? [] : clip))),
];

/** The clip that a sound id plays; any other text is the path of a clip itself. */
export function clipOfSound(sound: string): string {
  const id = sound.trim();
  return CLIPS.get(id) ?? id;
}
