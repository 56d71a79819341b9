/*
 * Builds the whole food street scene and wires its parts to each other. Layers are created first,
 * and since later siblings are drawn over earlier ones, that order decides what covers what. The
 * components follow in order of need: crowd and signboards come first, because the atmosphere view
 * takes both as foreground, then FoodStreetMain, and then the shop buttons, whose callbacks reach
 * back to the scenery and the street.
 */
import { BlockInput, GameNode, Prefab, Widget } from '@engine';
import { box, screenSized } from '@loader/kit';
import { FoodStreetNpcLayer } from '../../Script/prefab/foodStreet/crowd/FoodStreetNpcLayer';
import { FoodStreetAtmosphereView } from '../../Script/prefab/foodStreet/scene/atmosphere/FoodStreetAtmosphereView';
import { FoodStreetMain } from '../../Script/prefab/foodStreet/scene/FoodStreetMain';
import { FoodStreetShopButtonLayer } from '../../Script/prefab/foodStreet/scene/FoodStreetShopButtonLayer';
import { FoodStreetSignboardNode } from '../../Script/prefab/foodStreet/scene/FoodStreetSignboardNode';
import npcPrefab from './foodStreetNpc';
import signboardPrefab from './foodStreetSignboard';
import { actionBar, pills } from './parts/streetDock';
import { hotspots, walkingAreas } from './parts/streetOutlines';
import { curtain, patrolCat, STREET_SIZE, town } from './parts/streetTown';

const TAP_BOUNCE = 0.04;

export default new Prefab('foodStreetMain', () => {
  const root = new GameNode();
  const panel = screenSized(box(root, { name: 'panel' }));
  panel.addComponent(BlockInput);

  // From back to front.
  const world = box(panel, { name: 'world', ...STREET_SIZE, calm: true });
  const scenery = town(world);
  const shopLayer = box(world, { name: 'shopBtnNode', ...STREET_SIZE });
  const atmosphereLayer = box(world, { name: 'FoodStreetAtmosphereLayer', ...STREET_SIZE });
  // Above the lights, which would wash out faces, names and red points.
  const crowdLayer = box(world, { name: 'npcLayer' });
  const signboardLayer = box(world, { name: 'signboardNode' });
  const catPatrol = patrolCat(world);
  // Handed to the crowd layer below but kept outside it, so that what is put in here lies over the
  // signboards and the cat too.
  const speechNode = box(world, { name: 'speechNode' });
  // A child of the panel and not of the world, so it does not move or scale with the world. It
  // lies over the street but under the curtain, the action bar and the pills.
  const effectNode = box(panel, { name: 'effectNode' });
  curtain(panel, scenery);
  const { bar, backButton } = actionBar(panel, root);
  const streetPills = pills(panel);
  const resourcesNode = box(panel, { name: 'resourcesNode' });
  resourcesNode.addComponent(Widget);

  const areaNode = box(crowdLayer, { name: 'areaNode' });
  const npcNode = box(crowdLayer, { name: 'npcNode' });
  const crowd = crowdLayer.addComponent(FoodStreetNpcLayer, { areaNode, npcNode, speechNode, npcPrefab });
  const signboards = signboardLayer.addComponent(FoodStreetSignboardNode, { signboardPrefab });
  const street = root.addComponent(FoodStreetMain, {
    // The street has no shade of its own: all of it fades in and out like one.
    maskNode: panel,
    maskOpacity: 255,
    panel,
    world,
    quayAreas: walkingAreas(areaNode),
    resourcesNode,
    shopOpeningEffectNode: effectNode,
    scenery,
    signboards,
    atmosphereView: atmosphereLayer.addComponent(FoodStreetAtmosphereView, {
      scenery,
      foreground: [crowd, signboards],
      pills: streetPills,
    }),
    actionBar: bar,
    catPatrol,
  });
  // The tap areas are put on the layer before its component is added. The component gets no list
  // of them, only the root, the crowd and the two callbacks.
  hotspots(shopLayer);
  shopLayer.addComponent(FoodStreetShopButtonLayer, {
    foodStreetRoot: root,
    npcLayer: crowd,
    onShopTapped: (shopId) => scenery.bounce(shopId, TAP_BOUNCE),
    // `void` drops the result: the caller is not held up until the effect has ended.
    onShopOpened: (shopId) => void street.playShopOpeningEffect(shopId),
  });
  backButton.registerClickCallback(() => street.closeDialog());
  return root;
});
