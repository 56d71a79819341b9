/** What follows from inputs alone: tiers, lengths of chains and circles. */
export class RecipeGraph {
  private readonly tiers = new Map<string, number>();
  private readonly depths = new Map<string, number>();
  private readonly open = new Set<string>();
  /** Ids that need themselves. */
  readonly circular = new Set<string>();

  /** `ownTier` counts where there are no inputs. */
  constructor(private readonly nodes: ReadonlyMap<string, { inputs: readonly string[]; ownTier: number }>) {
    for (const id of nodes.keys()) this.visit(id);
  }

  /** A made element has the highest tier among its inputs. */
  tier(id: string): number {
    return this.tiers.get(id) ?? 0;
  }

  /** Recipes between what is there or bought and the element: 0 for those themselves. */
  depth(id: string): number {
    return this.depths.get(id) ?? 0;
  }

  private visit(id: string): void {
    const node = this.nodes.get(id);
    if (!node || this.tiers.has(id)) return;
    if (this.open.has(id)) {
      this.circular.add(id);
      return;
    }
    this.open.add(id);
    for (const input of node.inputs) this.visit(input);
    this.open.delete(id);
    const made = node.inputs.length > 0;
    this.tiers.set(id, made ? Math.max(1, ...node.inputs.map((input) => this.tier(input))) : node.ownTier);
    this.depths.set(id, made ? 1 + Math.max(...node.inputs.map((input) => this.depth(input))) : 0);
  }
}
