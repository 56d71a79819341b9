/** What the scene reports to the tutorial. */
export interface TutorialEvent {
  event: string;
  resultId?: string;
  elementId?: string;
  /** Contents of the merge slots; an emptied slot holds an empty text. */
  selectedInputIds?: string[];
  discoveredIds?: string[];
}
