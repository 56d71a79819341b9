import { Component, type GameNode } from '@engine';
import { labelIn } from '@loader/kit';
import resourceManager from '@loader/resource/ResourceManager';
import type { ElementRecipeView } from '@loader/service/element/ElementDetailView';
import GameUtil from '@loader/util/GameUtil';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import { breakLongName } from '../../commPre/breakLongName';

/** "A + B = C" with pictures and names. */
export class ElementRecipeItem extends Component implements ListItemView<ElementRecipeView> {
  /** One for each input that a recipe may have. */
  inputs: GameNode[] = [];
  /** The signs before the second input and those after it. */
  pluses: GameNode[] = [];
  result!: GameNode;

  initItem({ data }: ListItem<ElementRecipeView>): void {
    if (!data) return;
    for (const [index, cell] of this.inputs.entries()) {
      const elementId = data.inputElementIds[index];
      cell.active = elementId !== undefined;
      if (elementId) this.showElement(cell, elementId, data.inputNames[index] ?? elementId);
    }
    for (const [index, plus] of this.pluses.entries()) plus.active = index + 1 < data.inputElementIds.length;
    this.showElement(this.result, data.resultElementId, data.resultName);
  }

  override onDestroy(): void {
    resourceManager.destroyPrefab(this.node);
  }

  private showElement(cell: GameNode, elementId: string, name: string): void {
    labelIn(cell, 'elementNameLabel').string = breakLongName(name);
    void GameUtil.loadElementIcon(elementId, this.node, cell.findByPath('tile/icon')!, true);
  }
}
