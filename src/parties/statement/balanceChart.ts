const width = 320;
const bandTop = 6;
const band = 78;

/** The outlines of the balance over a period, in a drawing of 320 by 90. */
export function balanceChart(points: readonly number[]) {
  let top = 0;
  let bottom = 0;
  for (const value of points) {
    top = Math.max(top, value);
    bottom = Math.min(bottom, value);
  }
  const range = top - bottom || 1;
  const yOf = (value: number) => (bandTop + (1 - (value - bottom) / range) * band).toFixed(1);
  const xOf = (index: number) => ((index / (points.length - 1)) * width).toFixed(1);
  const zero = yOf(0);
  const line = points.map((value, index) => `${xOf(index)},${yOf(value)}`).join("L");
  return {
    top,
    zero: `M0,${zero}H${width}`,
    line: `M${line}`,
    area: `M0,${zero}L${line}L${width},${zero}Z`,
    // A line without length ends round, also where the drawing is stretched.
    end: `M${xOf(points.length - 1)},${yOf(points.at(-1) ?? 0)}h0`,
  };
}
