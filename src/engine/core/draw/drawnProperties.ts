import type { Component } from '../tree/Component';

interface Drawn extends Component {
  /** One of the properties has got another value. */
  propertyChanged(): void;
}

/**
 * Gives a class properties that report their changes. The class declares them (`declare fontSize: number`); the values
 * lie under '_' and the name, so that `clone` copies them.
 */
export function drawnProperties<T extends Drawn>(type: { prototype: T }, defaults: Partial<T>): void {
  for (const [key, value] of Object.entries(defaults)) {
    const field = `_${key}`;
    Object.defineProperty(type.prototype, field, { value, writable: true, enumerable: false });
    Object.defineProperty(type.prototype, key, {
      get(this: Record<string, unknown>) {
        return this[field];
      },
      set(this: Record<string, unknown> & Drawn, next: unknown) {
        if (this[field] === next) return;
        this[field] = next;
        this.propertyChanged();
      },
      configurable: true,
    });
  }
}
