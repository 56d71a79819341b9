/*
 * Plays the bar scene through a Barkeeper and checks what the cup shows, says and sounds. A fresh
 * player starts before each test and leaves after it, and the atmosphere mode goes back to auto,
 * since one test sets it to night. Effects are read as the children of the cup's layer after its
 * first two, the blush and the face canvas. The waits fall just before or after durations set in
 * the mascot's reactions, so a change there needs one here.
 */
import { engine, Graphics, SpriteFrame } from '@engine';
import { componentOf } from '@loader/kit';
import { setAtmosphereMode } from '@loader/service/ambience/AtmosphereTimePeriod';
import { pickContextualQuip } from '@loader/service/ambience/cupQuips';
import { smallMenu } from '@loader/service/guest/testing/smallMenu';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Barkeeper } from '../../../../scene/testing/Barkeeper';
import { type CupExpression, drawFace } from './faces';

let player: Barkeeper;
beforeEach(async () => {
  player = await Barkeeper.start(smallMenu);
});
afterEach(() => {
  setAtmosphereMode('auto');
  player.leave();
});

/**
 * Draws the expected face on a spare Graphics, compares the recorded commands and removes the
 * spare again. The canvas must also be switched off for idle and on for the other faces.
 */
function shows(expression: CupExpression, slotIndex = 0): boolean {
  const canvas = player.game.find('CupExpressionCanvas');
  const face = canvas.parent!.addComponent(Graphics);
  drawFace(face, expression, slotIndex);
  const isSame = JSON.stringify(componentOf(canvas, Graphics).commands) === JSON.stringify(face.commands);
  face.destroy();
  return isSame && canvas.active === (expression !== 'idle');
}

/** The names of what flies from the cup, without their numbers. */
const flying = () =>
  player.game
    .find('CupAtmosphereFx')
    .children.slice(2)
    .map(({ name }) => name.replace(/_\d+$/, ''));

const pokeSounds = () => player.game.sounds.filter(({ clip }) => clip.includes('poke')).length;

async function poke(): Promise<string> {
  await player.tap('CupPokeHitbox');
  return player.reads('CupSpeechBubble');
}

it.each([
  ['ice', 0, 'chilled_ice', 1.5, 'IceCrystal', 5],
  ['hot_water', 1, 'steaming_hot', 1.6, 'SteamPlume', 4],
  ['rum', 2, 'tipsy_spirit', 1.7, 'TipsyBubble', 6],
  ['lemon', 0, 'expect_slot', 1.1, 'PokeSpark', 4],
  ['lemon', 7, 'expect_slot', 1.1, 'PokeSpark', 7],
] as const)('meets %s in slot %i with %s and calms down again', async (id, slot, face, seconds, effect, count) => {
  player.board.tellFeatures((feature) => feature.onIngredientAdded?.(slot, id));
  expect(flying()).toEqual(Array(count).fill(effect));
  // Looks 0.05 s before and after the end of the face: for ice at about 1.45 s and 1.55 s, around
  // its 1.5 s.
  await player.wait(seconds - 0.05);
  expect(shows(face, Math.min(slot, 3))).toBe(true);
  await player.wait(0.1);
  // The blush runs on its own time. For rum it takes 0.12 + 1.3 + 0.32 = 1.74 s and is barely over
  // at this look, so the bound leaves it some room.
  expect([shows('idle'), flying(), player.game.find('CupBlushGlow').opacity < 50]).toEqual([true, [], true]);
});

it.each([
  [['红茶', '柠檬'], 'star_celebrate', Array(9).fill('PokeSpark')],
  [['水', '叶子'], 'star_celebrate', Array(6).fill('PokeSpark')],
  [['牛奶', '柠檬'], 'wronged_fail', ['CupSweatDrop']],
] as const)('looks after %j and answers their merge with %s', async (names, face, effects) => {
  for (const [slot, name] of names.entries()) {
    await player.tapCard(name);
    expect(shows('expect_slot', slot)).toBe(true);
  }
  // Lets the sparks of the last ingredient, which live at most 0.87 s, fly off, so that flying()
  // then names the merge's effects alone.
  await player.wait(1);
  await player.board.mergeSelected();
  expect([shows(face), flying()]).toEqual([true, effects]);
});

it('feels one poke of two quick ones, whatever the date does meanwhile, and none while an ingredient flies', async () => {
  const { game } = player;
  game.tap('CupPokeHitbox');
  await player.wait(0.3);
  expect([shows('happy_poke'), flying()]).toEqual([true, ['CupPokeRing', ...Array(7).fill('PokeSpark')]]);
  player.beAway(10);
  await poke();
  expect(pokeSounds()).toBe(1);
  player.beAway(-20);
  await poke();
  expect(pokeSounds()).toBe(2);
  const spriteFrame = new SpriteFrame('lemon', { size: [100, 100] });
  player.board.mergeLayerComponent.playElementAdded(spriteFrame, { x: 0, y: -300 }, 0, () => {});
  await poke();
  expect(pokeSounds()).toBe(2);
});

it('goes through the lines of the hour and its own, and speaks of the slots at every other poke', async () => {
  setAtmosphereMode('night');
  const lines: string[] = [];
  for (let pokes = 0; pokes < 12; pokes++) lines.push(await poke());
  expect(new Set(lines).size).toBe(10);
  // Each clause fits on one of the narrow bubble's lines, so that no word is broken.
  expect(lines.flatMap((line) => line.split('\n')).filter((clause) => clause.length > 8)).toEqual([]);
  expect(lines.slice(10)).toEqual(lines.slice(0, 2));
  expect(lines[0]).not.toBe(pickContextualQuip(0, 0, 'day'));
  await player.tapCard('红茶');
  // The twelve pokes used the indexes 0 to 11. Index 12 now speaks of the one filled slot, and 13
  // falls back to the cycle of ten: 13 - 10 = 3.
  expect([await poke(), await poke()]).toEqual(['再添一样原料，\n就能开始调啦~', lines[3]]);
  await player.tapCard('柠檬');
  expect(await poke()).toBe('这组搭配\n看起来会很好喝！');
  // The bubbles before this one must not take it away.
  await player.wait(2.1);
  expect(player.sees('CupSpeechBubble')).toBe(true);
  await player.wait(0.2);
  expect(player.sees('CupSpeechBubble')).toBe(false);
});

it('blinks now and then, but not over another face nor behind a dialog', async () => {
  const blinksWithin = (seconds: number, meanwhile = () => {}) => {
    for (const end = engine.clock.frameTime + seconds; engine.clock.frameTime < end; ) {
      meanwhile();
      // A blink lasts 0.14 s, so a step longer than that could pass over one unseen.
      player.game.step(0.1);
      if (shows('blink')) return true;
    }
    return false;
  };
  expect([blinksWithin(2.9), blinksWithin(0.5)]).toEqual([false, true]);
  // The ingredient told before each step keeps the cup from being idle. The longest pause is 6.4
  // s, so a blink does fall due within these 7 s.
  expect(blinksWithin(7, () => player.board.tellFeatures((cup) => cup.onIngredientAdded?.(0, 'ice')))).toBe(false);
  await player.tap('SettingButton');
  expect(blinksWithin(9)).toBe(false);
  await player.tapBesidePanel();
  expect(blinksWithin(7)).toBe(true);
});
