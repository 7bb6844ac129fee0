/** Arabic interface text → its English. "{}" stands for what a template puts there. */
export type Phrases = Readonly<Record<string, string>>;
