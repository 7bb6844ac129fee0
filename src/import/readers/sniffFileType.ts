const labels: [start: number[], label: string][] = [
  [[0x50, 0x4b], "xlsx/zip"],
  [[0xd0, 0xcf, 0x11, 0xe0], "xls قديم (BIFF)"],
  [[0x25, 0x50], "PDF"],
  [[0xff, 0xd8], "صورة jpg"],
  [[0x89, 0x50], "صورة png"],
];

/** What a file is by its first bytes, for messages. */
export const sniffFileType = (bytes: Uint8Array) =>
  labels.find(([start]) => start.every((byte, place) => bytes[place] === byte))?.[1] ??
  "نص/HTML/XML/csv";
