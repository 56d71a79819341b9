/** What the scene reports to the tutorial. */
export interface TutorialEvent {
  event: string;
  resultId?: string;
  elementId?: string;
}
