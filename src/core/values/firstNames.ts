const named = 5;

/** The first of many texts, for a sentence that names them. */
export const firstNames = (texts: readonly string[]) =>
  [...texts.slice(0, named), ...(texts.length > named ? ["…"] : [])].join("، ");
