/** No honest workbook unpacks to more; a packed file of a few kilobytes can. */
export const maxUnpackedBytes = 300_000_000;

/** Unpacks raw deflate data. Fails with "zip" above the limit, else with the platform's own error. */
export async function inflateRaw(
  bytes: Uint8Array<ArrayBuffer>,
  limit = maxUnpackedBytes,
): Promise<Uint8Array<ArrayBuffer>> {
  const unpacked = new Blob([bytes]).stream().pipeThrough(new DecompressionStream("deflate-raw"));
  const reader = unpacked.getReader();
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  let size = 0;
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    size += piece.value.length;
    if (size > limit) {
      await reader.cancel();
      throw new Error("zip");
    }
    pieces.push(piece.value);
  }
  return new Uint8Array(await new Blob(pieces).arrayBuffer());
}

/** The short number form of old workbooks: bit 0 divides by 100, bit 1 marks a whole number. */
export function decodeRk(value: number): number {
  const number = (value & 2) === 0 ? highHalfOfDouble(value & ~3) : value >> 2;
  return (value & 1) === 0 ? number : number / 100;
}

function highHalfOfDouble(bits: number): number {
  const view = new DataView(new ArrayBuffer(8));
  view.setInt32(0, bits);
  return view.getFloat64(0);
}

/** Fifteen digits, so that 0.1 + 0.2 reads 0.3. */
export const numberText = (value: number) => String(Number(value.toPrecision(15)));
