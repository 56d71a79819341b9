/** Something in the sources that breaks a rule. */
export interface Problem {
  /** Group of rules: "row", "identity", "recipes", "tiers", ... */
  rule: string;
  /** "dishes/cafe.txt:12", or "" for the world as a whole. */
  origin: string;
  message: string;
}
