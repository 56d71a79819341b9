import { Component, type GameNode, type Label, type Sprite } from '@engine';
import { palette, showPerson } from '@loader/kit';
import type { GuestProgress } from '@loader/service/guest/guestState';
import { EPISODES_IN_STORY, type RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import { showLine } from './guestTexts';

export interface PostcardData {
  guest: RegularGuestSpec;
  progress: GuestProgress;
}

/** A guest's thanks on paper, or how many episodes are missing to it. */
export class GuestPostcard extends Component implements ListItemView<PostcardData> {
  /** Paper, snapshot and seal. */
  written!: GameNode;
  snapshot!: Sprite;
  /** A plain card and a pale figure. */
  waiting!: GameNode;
  figure!: Sprite;
  header!: Label;
  body!: Label;

  initItem({ data }: ListItem<PostcardData>): void {
    if (!data) return;
    const { id, name, spriteFrameName, titleReward, postcardText } = data.guest;
    const { completedEpisodes, encoreCount } = data.progress;
    const missing = EPISODES_IN_STORY - completedEpisodes;
    this.node.name = `Postcard_${id}`;
    this.written.active = missing === 0;
    this.waiting.active = missing > 0;
    showPerson(missing === 0 ? this.snapshot : this.figure, spriteFrameName);
    if (missing === 0) {
      showLine(this.header, {
        text: `${name}  ·  称号【${titleReward}】 · 返场 ${encoreCount}次`,
        color: palette.green,
      });
      // The signature gets a line of its own.
      showLine(this.body, { text: postcardText.replace(' —— ', '\n—— '), color: palette.ink });
    } else {
      const text = `继续在吧台接待${name}（还差 ${missing} 话），即可拆开手写明信片与限定称号！`;
      showLine(this.header, {
        text: `${name}  ·  进度 ${completedEpisodes}/${EPISODES_IN_STORY} 话`,
        color: palette.ink,
      });
      showLine(this.body, { text, color: palette.muted });
    }
  }
}
