/** Key and colour of the papers that a note can be written on; an unknown key takes the first. */
export const noteColors: readonly (readonly [key: string, colour: string])[] = [
  ["", "#ffffff"],
  ["y", "#fff6c7"],
  ["g", "#dff5e8"],
  ["b", "#dcecff"],
  ["p", "#f1e3ff"],
  ["r", "#ffe0e0"],
];
