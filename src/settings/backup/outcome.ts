/** Whether something was done, and the sentence that tells the user. */
export interface Outcome {
  ok: boolean;
  text: string;
}
