import type { GameNode } from '@engine';
import { startOnChannel } from '@loader/channel/testing/startOnChannel';
import { TestCloud, TestPlatform } from '@loader/channel/testing/TestPlatform';
import { DAY_MS } from '@loader/common/timeUnits';
import { GameDataManager } from '@loader/data/GameDataManager';
import { getPlayerUploadArchive } from '@loader/data/PlayerArchiveCodec';
import { savePayload } from '@loader/data/testing/savePayload';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { button } from '@loader/kit';
import { COINS } from '@loader/model/currencyIds';
import commonDialog from '../gameBundle/prefab/commPre/commonDialog';
import setDialog from '../gameBundle/prefab/set/setDialog';
import { CommonDialog } from '../gameBundle/Script/prefab/commPre/CommonDialog';
import { SetDialog } from '../gameBundle/Script/prefab/set/SetDialog';
import type { GalleryPage } from './GalleryPage';

const ACCOUNT = 'gallery';

/** The settings of a channel that offers everything, with two saves of equal progress. */
export function showSaves(page: GalleryPage): void {
  const section = page.section('Settings and saves', 200);
  const cloud = new TestCloud();
  const opener = button(section, { name: 'saves', text: '两份存档', look: 'highlight', x: 180, y: -50 });
  opener.registerClickCallback(() => void openSettings(page.root, cloud));
}

async function openSettings(root: GameNode, cloud: TestCloud): Promise<void> {
  const settings = setDialog.instantiate();
  const features = {
    setFrameRate: () => {},
    ysAccept: () => {},
    /** Here a restart only reads the save again. */
    restartGame: () => {
      settings.destroy();
      void openSettings(root, cloud);
    },
  };
  const start = () => startOnChannel(Object.assign(new TestPlatform(cloud, ACCOUNT), features));
  await start();
  if (!cloud.saves.has(ACCOUNT)) {
    discover('water', 'fire', 'hot_water');
    const data = GameDataManager.instance;
    const street = data.foodStreetData.getData();
    data.saveFoodStreet({ ...street, idle: { ...street.idle, time: Date.now() - DAY_MS } });
    const sections = {
      discovery: ['water', 'milk', 'tea'],
      economy: { currencies: { [COINS]: 123_456 } },
      foodStreet: { idle: { time: Date.now() } },
    };
    const other = savePayload(sections, { accountKey: ACCOUNT, revision: 40 });
    cloud.saves.set(ACCOUNT, getPlayerUploadArchive(other));
    await start();
  }
  EventManager.targetOff(features);
  EventManager.on(
    GameEvent.UI_COMMON_DIALOG_REQUESTED,
    ({ data }) =>
      commonDialog
        .instantiate()
        .getComponent(CommonDialog)!
        .open(root, { zIndex: 900, ...data }, () => {}),
    settings,
  );
  settings.zIndex = 300;
  root.addChild(settings).getComponent(SetDialog)!.show();
}

function discover(...ids: string[]): void {
  const data = GameDataManager.instance;
  for (const id of ids) data.discoveryModel.markDiscovered(id);
  data.saveDiscovery();
}
