import { Component, type Label, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { palette, showPicture } from '@loader/kit';

/** One of the four filters below the element grid. */
export class FilterButton extends Component {
  button!: BaseButton;
  face!: Sprite;
  label!: Label;

  show(isSelected: boolean): void {
    showPicture(this.face, isSelected ? 'button-highlight' : 'button-plain');
    this.label.node.color = isSelected ? palette.white : palette.ink;
    this.label.outlineEnabled = isSelected;
  }
}
