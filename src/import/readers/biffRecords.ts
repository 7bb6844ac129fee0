export const recordIds = {
  formula: 0x0006,
  partEnd: 0x000a,
  dates1904: 0x0022,
  password: 0x002f,
  continuation: 0x003c,
  codePage: 0x0042,
  sheet: 0x0085,
  shortNumbers: 0x00bd,
  sharedStrings: 0x00fc,
  sharedText: 0x00fd,
  number: 0x0203,
  text: 0x0204,
  formulaText: 0x0207,
  shortNumber: 0x027e,
};

/** Each version of the format begins the parts of its stream with its own record. */
export const isPartStart = (id: number) => [0x0809, 0x0409, 0x0209, 0x0009].includes(id);

export type RecordList = ReturnType<typeof listRecords>;

/** The records of a workbook stream. There may be millions, so only their places are kept. */
export function listRecords(stream: Uint8Array) {
  const whole = viewOf(stream);
  const places: number[] = [];
  for (let at = 0; at + 4 <= stream.length;) {
    const end = at + 4 + whole.getUint16(at + 2, true);
    if (end > stream.length) break;
    places.push(at);
    at = end;
  }
  const place = (index: number) => places[index] ?? 0;
  const id = (index: number) => whole.getUint16(place(index), true);
  const data = (index: number) => {
    const start = place(index) + 4;
    return stream.subarray(start, start + whole.getUint16(start - 2, true));
  };
  return {
    count: places.length,
    id,
    data,
    /** The first record that is wanted, else -1. */
    find: (isWanted: (id: number) => boolean) =>
      places.findIndex((_, index) => isWanted(id(index))),
    /** The record whose header begins at an offset, else -1. */
    at: (offset: number) => {
      let from = 0;
      let to = places.length;
      while (from < to) {
        const middle = (from + to) >> 1;
        if (place(middle) < offset) from = middle + 1;
        else to = middle;
      }
      return places[from] === offset ? from : -1;
    },
  };
}

export const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array) =>
  new DataView(buffer, byteOffset, byteLength);
