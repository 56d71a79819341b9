/** One recipe as the detail dialog and the unlock hint show it; texts and icons run parallel to the input ids. */
export interface ElementRecipeView {
  id: string;
  kind: 'source' | 'usage';
  inputElementIds: string[];
  inputIcons: string[];
  inputNames: string[];
  resultElementId: string;
  resultIcon: string;
  resultName: string;
  successText: string;
}

/** What the detail dialog shows of one element. */
export interface ElementDetailView {
  elementId: string;
  name: string;
  category: string;
  rarity: string;
  icon: string;
  drawerCategory: string;
  subCategory: string;
  tags: string[];
  discoveredRecipeCount: number;
  totalRecipeCount: number;
  undiscoveredRecipeCount: number;
  relatedCountText: string;
  isPurchasable: boolean;
  purchaseCurrencyId: string;
  purchasePrice: number;
  sourceHintText: string;
  /** Discovered recipes that make the element. */
  sourceRecipes: ElementRecipeView[];
  /** Discovered recipes that use it. */
  usageRecipes: ElementRecipeView[];
}
