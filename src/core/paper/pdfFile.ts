export interface PdfPageSize {
  /** In points, as the page is printed. */
  width: number;
  height: number;
  /** In pixels, as its picture was drawn. */
  pixelWidth: number;
  pixelHeight: number;
}

/** A PDF file with one JPEG on each page, all of one size. */
export function jpegsToPdf(
  jpegs: readonly Uint8Array[],
  { width, height, pixelWidth, pixelHeight }: PdfPageSize,
): Uint8Array<ArrayBuffer> {
  const pieces: Uint8Array[] = [];
  const offsets: number[] = [];
  let length = 0;
  const write = (piece: string | Uint8Array) => {
    const bytes = typeof piece === "string" ? new TextEncoder().encode(piece) : piece;
    pieces.push(bytes);
    length += bytes.length;
  };
  /** Objects are numbered in the order in which they are written. */
  const writeObject = (dictionary: string, stream?: string | Uint8Array) => {
    offsets.push(length);
    write(`${offsets.length} 0 obj<<${dictionary}>>`);
    if (stream !== undefined) {
      write("stream\n");
      write(stream);
      write("\nendstream ");
    }
    write("endobj\n");
  };

  write("%PDF-1.4\n");
  writeObject("/Type/Catalog/Pages 2 0 R");
  const kids = jpegs.map((_, index) => `${3 + 3 * index} 0 R`).join(" ");
  writeObject(`/Type/Pages/Count ${jpegs.length}/Kids[${kids}]`);
  jpegs.forEach((jpeg, index) => {
    const page = 3 + 3 * index;
    const resources = `/Resources<</XObject<</I${index} ${page + 2} 0 R>>>>`;
    writeObject(
      `/Type/Page/Parent 2 0 R/MediaBox[0 0 ${width} ${height}]${resources}/Contents ${page + 1} 0 R`,
    );
    const content = `q ${width} 0 0 ${height} 0 0 cm /I${index} Do Q`;
    writeObject(`/Length ${content.length}`, content);
    const format = "/ColorSpace/DeviceRGB/BitsPerComponent 8/Filter/DCTDecode";
    writeObject(
      `/Type/XObject/Subtype/Image/Width ${pixelWidth}/Height ${pixelHeight}${format}/Length ${jpeg.length}`,
      jpeg,
    );
  });

  const tableStart = length;
  const size = offsets.length + 1;
  const entries = offsets.map((offset) => `${String(offset).padStart(10, "0")} 00000 n \n`);
  write(`xref\n0 ${size}\n0000000000 65535 f \n${entries.join("")}`);
  write(`trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${tableStart}\n%%EOF`);
  return joined(pieces, length);
}

function joined(pieces: readonly Uint8Array[], length: number): Uint8Array<ArrayBuffer> {
  const file = new Uint8Array(length);
  let offset = 0;
  for (const piece of pieces) {
    file.set(piece, offset);
    offset += piece.length;
  }
  return file;
}
