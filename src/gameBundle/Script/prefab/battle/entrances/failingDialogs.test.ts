import type { HeadlessGame } from '@engine/testing';
import { BaseDialog } from '@loader/component/BaseDialog';
import { afterEach, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { endGame } from '../../../scene/testing/endGame';
import { startMainScene } from '../../../scene/testing/startMainScene';

let game: HeadlessGame;

afterEach(() => endGame(game));

it.each([
  ['CollectionBtn', 'collectionMain', '[RightShortcutLayer] 加载百味图鉴失败'],
  ['CulinaryEffectBtn', 'culinaryEffectDialog', '[RightShortcutLayer] 加载奇遇效果弹窗失败'],
  ['SettingButton', 'setDialog', '[LeftShortcutLayer] 加载弹窗失败: prefab/set/setDialog'],
])('%s says in the log which dialog failed, and opens it at the next tap', async (entrance, dialog, failure) => {
  ({ game } = await startMainScene({ tables: realTables() }));
  const tap = async () => {
    game.tap(entrance);
    await game.run(1);
  };
  vi.spyOn(BaseDialog.prototype, 'showDialog').mockImplementationOnce(() => {
    throw new Error('broken');
  });
  await tap();
  expect([game.query(dialog), game.logs.map(({ text }) => text)]).toEqual([
    null,
    expect.arrayContaining([`${failure} Error: broken`]),
  ]);
  await tap();
  expect(game.query(dialog)).not.toBeNull();
});
