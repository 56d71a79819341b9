import type { EditBox, GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { componentOf, fitPanel, labelIn, setSwitch } from '@loader/kit';
import type { MainSceneSortingMode } from '@loader/service/drawer/MainSceneViewData';

export interface FilterDialogData {
  sortingModes: readonly Pick<MainSceneSortingMode, 'id' | 'title'>[];
  activeModeIds: readonly string[];
  searchKeyword: string;
  /** False when nothing has that name: the player may try another one. */
  onApply(modeIds: readonly string[], keyword: string): boolean;
}

/** Space of the panel above and below its content. */
const PANEL_TOP = 92;
const PANEL_BOTTOM = 52;

/** Narrows the drawer by sorting modes and by name. */
export class FilterDialog extends BaseDialog {
  /** Search, modes and buttons, one below the other. */
  content!: GameNode;
  sortNode!: GameNode;
  /** Copied for each mode. */
  sortItemTemplate!: GameNode;
  searchEditBox!: EditBox;
  cleanButton!: BaseButton;
  cancelButton!: BaseButton;
  sureButton!: BaseButton;

  private readonly switches = new Map<string, GameNode>();
  private readonly chosenIds = new Set<string>();

  show({ sortingModes, activeModeIds, searchKeyword, onApply }: FilterDialogData): void {
    this.sortNode.destroyAllChildren();
    this.switches.clear();
    for (const { id, title } of sortingModes) this.addMode(id, title);
    this.choose(activeModeIds);
    this.searchEditBox.string = searchKeyword;
    this.cleanButton.registerClickCallback(() => {
      this.choose([]);
      this.searchEditBox.string = '';
    });
    this.cancelButton.registerClickCallback(() => this.closeDialog());
    const apply = () => {
      const modeIds = sortingModes.map(({ id }) => id).filter((id) => this.chosenIds.has(id));
      if (onApply(modeIds, this.searchEditBox.string)) this.closeDialog();
    };
    this.sureButton.registerClickCallback(apply);
    this.searchEditBox.onReturn = apply;
    fitPanel(this.panelNode!, this.content, PANEL_TOP, PANEL_BOTTOM);
    this.showDialog();
  }

  private addMode(id: string, title: string): void {
    const row = this.sortNode.addChild(this.sortItemTemplate.clone());
    row.active = true;
    labelIn(row, 'titleLab').string = title;
    this.switches.set(id, row.getChildByName('selectToggle')!);
    componentOf(row, BaseButton).registerClickCallback(() => {
      const others = [...this.chosenIds].filter((chosen) => chosen !== id);
      this.choose(this.chosenIds.has(id) ? others : [...others, id]);
    });
  }

  private choose(modeIds: readonly string[]): void {
    this.chosenIds.clear();
    for (const id of modeIds) this.chosenIds.add(id);
    for (const [id, node] of this.switches) setSwitch(node, this.chosenIds.has(id));
  }
}
