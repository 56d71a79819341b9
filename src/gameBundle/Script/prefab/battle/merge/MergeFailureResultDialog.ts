import { engine, type GameNode } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { BaseDialog } from '@loader/component/BaseDialog';
import { LARGEST_RECIPE } from '@loader/config/recipeSize';
import { captionName, nameLabel, palette, picture, tile, title, xInRow } from '@loader/kit';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';
import type { MergeFailureFeedback } from '@loader/service/failure/MergeFailureFeedbackService';
import type { MergeFailureOutput } from '@loader/service/failure/MergeFailureOutcome';
import GameUtil from '@loader/util/GameUtil';
import { breakLongName } from '../../commPre/breakLongName';
import { elementIcon } from '../../commPre/elementIcons';
import { failureTitle, missingInputLabel } from './failureCardTexts';
import { buildFailureCard, type FailureCardView, TITLE_SIZE, TITLE_WIDTH } from './failureCardView';

/** What the player wants to do with the slots. */
export type FailureCardAction = 'keep' | 'clear';

/** Of a title that is written smaller: a hair of room, so that it never wraps. */
const LONG_TITLE_WIDTH = TITLE_WIDTH - 2;
const TILE_HEIGHT = 184;
/** The card comes where a merge would play, so the tap that is meant to skip that may be a late one. */
const BLANK_TAP_DELAY = 0.8;
/** Four tiles stand closer than three. */
const TILES = { wide: { width: 184, gap: 48 }, narrow: { width: 172, gap: 36 } };

/** "本次出品": the odd drink that came out of a combination without a recipe, and what might help. */
export class MergeFailureResultDialog extends BaseDialog {
  override blankTapDelay = BLANK_TAP_DELAY;

  private view!: FailureCardView;
  private onClosed: ((action: FailureCardAction) => void) | null = null;

  override onLoad(): void {
    const { width, height } = engine.view.visibleSize();
    this.view = buildFailureCard(this.node, width, height);
    super.onLoad();
    this.onBlankTap(() => this.closeWith('keep'));
    this.view.closeButton.registerClickCallback(() => this.closeWith('keep'));
    this.view.clearButton.registerClickCallback(() => this.closeWith('clear'));
    this.view.adjustButton.registerClickCallback(() => this.closeWith('keep'));
  }

  /** False when there is no drink to show. `onClosed` runs once, unless the card ends with the whole scene. */
  show({ inputs, failureOutput }: MergeFailureFeedback, onClosed: (action: FailureCardAction) => void): boolean {
    if (!failureOutput || !this.isValid) return false;
    const { view } = this;
    this.onClosed = onClosed;
    this.showTitle(failureOutput.name);
    view.statusLabel.string = failureOutput.statusText;
    view.descriptionLabel.string = failureOutput.description;
    view.nextStepLabel.string = failureOutput.nextStep;
    view.methodSymbol.active = failureOutput.kind === 'missing_method';
    view.roleQuestion.active = !view.methodSymbol.active;
    this.showInputs(inputs.slice(0, LARGEST_RECIPE), missingInputLabel(failureOutput));
    void this.showPicture(failureOutput);
    this.showDialog();
    return true;
  }

  private closeWith(action: FailureCardAction): void {
    if (!this.isDialogClosing) this.closeDialog(() => this.onClosed?.(action));
  }

  /** A long name is written smaller, on one line. */
  private showTitle(name: string): void {
    const { titleLabel } = this.view;
    titleLabel.string = failureTitle(name);
    titleLabel.maxWidth = 0;
    const { width } = titleLabel.node;
    if (width > TITLE_WIDTH) titleLabel.fontSize = Math.max(1, Math.floor((LONG_TITLE_WIDTH * TITLE_SIZE) / width));
    titleLabel.maxWidth = TITLE_WIDTH;
  }

  private async showPicture({ visualKey, iconSourceElementId }: MergeFailureOutput): Promise<void> {
    const { resultIcon } = this.view;
    const path = `outputs/${visualKey}`;
    const frame = visualKey
      ? await resourceManager.loadSpriteFrameAsync(path, this.node, BundleName.MergeFailureBundle).catch(() => null)
      : null;
    if (!this.isValid || this.isDialogClosing) return;
    if (frame) {
      resultIcon.spriteFrame = frame;
      return;
    }
    // The main ingredient stands in, a little pale.
    resultIcon.node.color = visualKey === 'raw_dough' ? '#FFF4DA' : '#E9DDC2';
    resultIcon.node.opacity = 238;
    void GameUtil.loadElementIcon(iconSourceElementId, this.node, resultIcon.node, true);
  }

  private showInputs(elementIds: readonly string[], missing: string): void {
    const count = elementIds.length + (missing ? 1 : 0);
    const { width, gap } = count >= LARGEST_RECIPE ? TILES.narrow : TILES.wide;
    const placeOf = (index: number) => xInRow(index, count, width + gap);
    const { materialsNode } = this.view;
    elementIds.forEach((id, index) => {
      this.addInput(id, `Input_${index}`, placeOf(index), width);
    });
    if (missing) addMissingInput(materialsNode, missing, placeOf(count - 1), width);
    for (let i = 0; i < count - 1; i++) {
      const x = (placeOf(i) + placeOf(i + 1)) / 2;
      title(materialsNode, { name: `Plus_${i}`, text: '+', x, size: 40, width: gap, height: 80 });
    }
  }

  private addInput(elementId: string, name: string, x: number, width: number): void {
    const element = AppRuntime.getConfigRuntime().elementConfigRepo.getById(elementId);
    const tone = element?.category ?? 'locked';
    const { node } = tile(this.view.materialsNode, { name, x, tone, width, height: TILE_HEIGHT });
    elementIcon(node, { elementId, owner: this.node, size: 100, y: 34 });
    captionName(node, {
      name: 'Name',
      text: breakLongName(element?.name || elementId),
      y: -50,
      size: 32,
      width: width - 12,
    });
  }
}

function addMissingInput(parent: GameNode, text: string, x: number, width: number): void {
  const { node } = picture(parent, 'tile-dashed', { name: 'MissingInput', x, width, height: TILE_HEIGHT });
  const box = { width: width - 12, color: palette.muted };
  title(node, { name: 'Question', text: '?', y: 34, size: 70, height: 88, ...box });
  nameLabel(node, { name: 'MissingInputLabel', text, y: -50, size: 32, height: 40, ...box, color: palette.ink });
}
