/*
 * Builds the bar with the street's level, fame and hourly income, and a button for the perks.
 * `pill` makes the ground and label of the first three and returns where the icon belongs, so that
 * each caller can draw its own kind of picture there.
 */
import { GameNode, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, bundlePicture, button, drawings, picture, title, touchSize } from '@loader/kit';
import { FAME } from '@loader/model/currencyIds';
import { CurrencyCounter } from '../../Script/prefab/commPre/received/CurrencyCounter';
import { FoodStreetResourceBar } from '../../Script/prefab/foodStreet/income/FoodStreetResourceBar';

const HEIGHT = 60;
const ICON = 66;

export default new Prefab('foodStreetResourceBar', () => {
  const root = new GameNode('foodStreetResourceBar');
  const level = pill(root, 'level', -428, 156);
  picture(level.node, 'star-on', level.icon);
  const fame = pill(root, 'currency', -184, 268, 44);
  const icon = picture(fame.node, 'icon-fame', fame.icon);
  // The counter takes over this label, so it is not passed to the resource bar like the other two.
  fame.node.addComponent(CurrencyCounter, { currencyId: FAME, label: fame.label, icon });
  picture(fame.node, 'button-plus', { name: 'Plus', x: 104, width: 44, height: 44 });
  const income = pill(root, 'income', 144, 324);
  bundlePicture(income.node, { ...income.icon, ...drawings.street('hourglass'), fit: 'contain' });
  root.addComponent(FoodStreetResourceBar, {
    levelLabel: level.label,
    incomeLabel: income.label,
    currencyButton: fame.node.addComponent(BaseButton),
    perkButton: button(root, { name: 'FoodStreetPerkPillBtn', text: '', x: 424, width: 196, height: 64, size: 32 }),
  });
  return root;
});

/** A white pill with a text, and the place for an icon over its left end. `right`: room to keep at the other end. */
function pill(root: GameNode, name: string, x: number, width: number, right = 0) {
  // The node has the height of a touch target while the drawn pill is 60 high, so the area to tap
  // does not depend on the drawing.
  const node = box(root, { name, x, width, height: touchSize });
  picture(node, 'status-pill', { width, height: HEIGHT });
  const label = title(node, {
    name: `${name}Label`,
    x: (ICON - 24 - right) / 2,
    size: 36,
    width: width - ICON - right,
    height: 48,
  });
  return { node, label, icon: { name: 'Icon', x: 20 - width / 2, width: ICON, height: ICON } };
}
