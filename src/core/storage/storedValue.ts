/** A stored text as the value it should be: undefined when it is not JSON or of another shape than the default. */
export function parseStored<Value>(text: string, fallback: Value): { value: Value } | undefined {
  try {
    const value: unknown = JSON.parse(text);
    return hasShapeOf(value, fallback) ? { value } : undefined;
  } catch {
    return undefined;
  }
}

/** Lists, records, texts and numbers are told apart; what a record holds is its reader's matter. */
export function hasShapeOf<Value>(value: unknown, fallback: Value): value is Value {
  return fallback === null || fallback === undefined || shapeOf(value) === shapeOf(fallback);
}

const shapeOf = (value: unknown) =>
  Array.isArray(value) ? "list" : value === null ? "null" : typeof value;
