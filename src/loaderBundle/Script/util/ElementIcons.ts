import { engine, type GameNode, Sprite, type SpriteFrame, untilItComes } from '@engine';
import { BundleName } from '../resource/BundleName';
import { IconLoadQueue } from './IconLoadQueue';
import type { IconSources } from './IconSources';
import { isLateItemIconBundle, shouldSkipLateIconCheck } from './ItemIconLoadPolicy';
import { OwnerIcons } from './OwnerIcons';
import type { PictureSource } from './PictureSource';
import { RecentIcons } from './RecentIcons';

const LOADS_AT_ONCE = 3;
const RECENT_ICON_COUNT = 160;

/** Shown for what has not been revealed; kept while its owner lives. */
const PLACEHOLDER_KEY = '__unknown_element_icon__';
const placeholder: PictureSource = { path: 'unlocked2', bundle: BundleName.ItemIconsEarly };

/** What an icon node was last asked to show. */
interface Request {
  /** Element id and whether its own icon or the placeholder is meant. */
  target: string;
  completed: boolean;
  pending: Promise<SpriteFrame | null> | null;
}

/** Puts element icons on sprites, so that a sprite which is used again never gets a picture meant for earlier. */
export class ElementIcons {
  private readonly queue = new IconLoadQueue<SpriteFrame>(LOADS_AT_ONCE);
  private readonly recent = new RecentIcons(RECENT_ICON_COUNT);
  private readonly requests = new WeakMap<GameNode, Request>();
  private readonly owners = new WeakMap<GameNode, OwnerIcons>();

  constructor(private readonly sources: IconSources) {}

  async show(elementId: string, owner: GameNode, iconNode: GameNode, showActual: boolean): Promise<SpriteFrame | null> {
    const id = elementId.trim();
    if (!id || !owner?.isValid || !iconNode?.isValid) return null;
    const sprite = iconNode.getComponent(Sprite);
    if (!sprite) {
      engine.log.warn(`[GameUtil] 元素图标节点缺少 Sprite: ${id}`);
      return null;
    }
    const icons = this.ownerIcons(owner);
    const source = this.sources.element(id);
    if (!source) {
      this.requests.delete(iconNode);
      sprite.spriteFrame = null;
      icons.show(iconNode, null);
      return null;
    }

    const late = isLateItemIconBundle(source.bundle) && !shouldSkipLateIconCheck();
    const hidden = late && !showActual;
    const target = `${id}:${hidden ? 'unknown' : 'actual'}`;
    const before = this.requests.get(iconNode);
    if (before?.target === target) {
      if (before.pending) return before.pending;
      if (before.completed && sprite.spriteFrame?.isValid) return sprite.spriteFrame;
    }

    const request: Request = { target, completed: false, pending: null };
    this.requests.set(iconNode, request);
    // A row of the drawer names the element that it shows; it may have turned to another one meanwhile.
    const isTagged = owner.__elementId !== undefined;
    const isNewest = () => owner.isValid && iconNode.isValid && this.requests.get(iconNode) === request;
    const isCurrent = () => isNewest() && (!isTagged || owner.__elementId === id);
    const key = hidden ? PLACEHOLDER_KEY : id;
    // At once, or a card that has only moved would blink.
    const recent = hidden ? null : this.recent.find(id);
    sprite.spriteFrame = recent;
    icons.await(iconNode, key);

    let standIn: SpriteFrame | null = null;
    const load = async () => {
      if (hidden) return icons.load(PLACEHOLDER_KEY, placeholder);
      if (late && !recent) {
        standIn = await icons.load(PLACEHOLDER_KEY, placeholder).catch(() => null);
        if (standIn && isCurrent()) sprite.spriteFrame = standIn;
      }
      return this.loadOwn(icons, id, source);
    };
    // A card that has only moved would stay empty while the new ones before it are fetched. A lost icon takes its turn
    // anew each time.
    const loading = recent ? load() : untilItComes(() => this.queue.enqueue(isCurrent, load), isCurrent);
    request.pending = loading.catch(noIcon(owner, key)).then((requested) => {
      request.pending = null;
      if (!isNewest()) {
        icons.prune();
        return null;
      }
      const frame = requested ?? standIn;
      if (!frame || !isCurrent()) {
        icons.show(iconNode, null);
        return null;
      }
      sprite.spriteFrame = frame;
      icons.show(iconNode, requested ? key : PLACEHOLDER_KEY);
      request.completed = requested !== null;
      return frame;
    });
    return request.pending;
  }

  /** The icon without a sprite; it stays loaded as long as the owner lives. */
  async frameOf(elementId: string, owner: GameNode): Promise<SpriteFrame | null> {
    const id = elementId.trim();
    const source = id && owner?.isValid ? this.sources.element(id) : null;
    if (!source) return null;
    const icons = this.ownerIcons(owner);
    icons.pin(id);
    const load = () => this.loadOwn(icons, id, source);
    return this.queue.enqueue(() => owner.isValid, load).catch(noIcon(owner, id));
  }

  private async loadOwn(icons: OwnerIcons, id: string, source: PictureSource): Promise<SpriteFrame> {
    const frame = await icons.load(id, source);
    this.recent.touch(id, frame);
    return frame;
  }

  private ownerIcons(owner: GameNode): OwnerIcons {
    let icons = this.owners.get(owner);
    if (!icons) {
      icons = new OwnerIcons(owner);
      icons.pin(PLACEHOLDER_KEY);
      this.owners.set(owner, icons);
    }
    return icons;
  }
}

const noIcon = (owner: GameNode, key: string) => (error: unknown) => {
  if (owner.isValid) engine.log.warn(`[GameUtil] 元素图标加载失败: ${key}`, error);
  return null;
};
