/** Whether something was done, and the sentence that tells the user. */
export interface Outcome {
  ok: boolean;
  text: string;
  /** It was done, and there is something left for the user to do. */
  isWarning?: boolean;
}
