import { type GameNode, Label, ScrollView } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { BaseButton } from '@loader/component/BaseButton';
import { componentOf } from '@loader/kit';
import { endGame } from './endGame';

/** Longer than any dialog needs to come or go, and than a button's protection against a double tap. */
const PAUSE = 0.6;
const HOLD = 0.6;

/** The eyes and fingers of every player in the tests: they know the screen, and nothing behind it. */
export class Player {
  constructor(readonly game: HeadlessGame) {}

  /** What the guide says; empty while there is none. */
  get guideText(): string {
    return this.sees('tutorialGuideLayer')
      ? this.game
          .textOf('tutorialGuideLayer')
          .replaceAll('\n', '')
          .replace(/ 继续$/, '')
      : '';
  }

  sees(name: string): boolean {
    return this.game.query(name)?.activeInHierarchy ?? false;
  }

  reads(node: string | GameNode): string {
    return this.game.textOf(node);
  }

  canTap(button: string | GameNode): boolean {
    return componentOf(this.nodeOf(button), BaseButton).interactable;
  }

  async wait(seconds = PAUSE): Promise<void> {
    await this.game.run(seconds);
  }

  async waitFor(name: string): Promise<void> {
    for (let i = 0; i < 50 && !this.sees(name); i++) await this.wait();
    if (!this.sees(name)) throw new Error(`"${name}" never comes`);
  }

  async tap(name: string | GameNode, seconds = PAUSE): Promise<void> {
    this.game.tap(name);
    await this.wait(seconds);
  }

  /** Scrolls a control of the page into sight and taps it. */
  async press(name: string | GameNode): Promise<void> {
    const control = this.nodeOf(name);
    let page = control;
    while (page.parent && !page.getComponent(ScrollView)) page = page.parent;
    const scroll = page.getComponent(ScrollView);
    const { y, height } = page.worldBox();
    scroll?.scrollToOffset({ y: scroll.getScrollOffset().y + y + height / 2 - control.worldPosition().y });
    await this.tap(control);
  }

  async tapCard(elementName: string): Promise<void> {
    await this.tap(await this.lookFor(elementName));
  }

  /** Puts elements into the cup and mixes them. */
  async mix(...elementNames: string[]): Promise<void> {
    for (const name of elementNames) await this.tapCard(name);
    await this.tap('MergeButton');
  }

  async holdCard(elementName: string): Promise<void> {
    await this.game.hold(await this.lookFor(elementName), HOLD);
    await this.wait();
  }

  /** Answers the dialog in front, else does what the guide points at. False when there is nothing to follow. */
  async follow(): Promise<boolean> {
    if (this.sees('mergeSuccessDialog')) await this.tap('mergeSuccessDialog/Panel/sureBtn');
    else if (this.sees('mergeFailureResultDialog')) await this.tap('ClearButton');
    else if (this.sees('commonDialog')) await this.tap('sureBtn');
    else if (this.sees('getItemDialog') || this.sees('elementDetailDialog')) await this.tapBesidePanel();
    else if (this.sees('ContinueButton')) await this.tap('ContinueButton');
    else if (this.sees('FocusFramePrimary')) await this.touchLight();
    else return false;
    return true;
  }

  /** Follows until the guide says it. */
  async followTo(text: string): Promise<void> {
    for (let i = 0; i < 100; i++) {
      if (this.guideText.includes(text)) return;
      if (!(await this.follow())) await this.wait();
    }
    throw new Error(`The guide never says "${text}" but "${this.guideText}"`);
  }

  leave(): void {
    endGame(this.game);
  }

  private nodeOf(node: string | GameNode): GameNode {
    return typeof node === 'string' ? this.game.find(node) : node;
  }

  private async touchLight(): Promise<void> {
    const { x, y } = this.game.find('FocusFramePrimary').worldPosition();
    this.game.touchStart(x, y);
    if (this.guideText.includes('长按')) await this.wait(HOLD);
    this.game.touchEnd(x, y);
    await this.wait();
  }

  async tapBesidePanel(): Promise<void> {
    this.game.tapAt(0, 900);
    await this.wait();
  }

  findCard(elementName: string): GameNode | undefined {
    const labels = this.game.find('ElementScroll').getComponentsInChildren(Label);
    const title = labels.find(({ node, string }) => node.activeInHierarchy && string === elementName);
    return title?.node.parent ?? undefined;
  }

  /** Other filters may hide the card. */
  protected async lookFor(elementName: string): Promise<GameNode> {
    if (!this.findCard(elementName)) await this.tap('AllButton');
    const card = this.findCard(elementName);
    if (!card) throw new Error(`No card shows "${elementName}"`);
    return card;
  }
}
