/** Two recipes with the same inputs have the same key. */
export function recipeKey(inputs: readonly string[]): string {
  return [...inputs].sort().join('+');
}
