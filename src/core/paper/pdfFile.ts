export interface PdfPageSize {
  /** In points, as the page is printed; a text is written as it is. */
  width: number | string;
  height: number | string;
  /** In pixels, as its picture was drawn. */
  pixelWidth: number;
  pixelHeight: number;
}

/** A PDF file with one JPEG on each page, all of one size. A JPEG that comes again is stored once. */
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
  const pages = numberedPages(jpegs);
  const kids = pages.map(({ page }) => `${page} 0 R`).join(" ");
  writeObject(`/Type/Pages/Count ${jpegs.length}/Kids[${kids}]`);
  pages.forEach(({ jpeg, page, picture }, index) => {
    const resources = `/Resources<</XObject<</I${index} ${picture} 0 R>>>>`;
    writeObject(
      `/Type/Page/Parent 2 0 R/MediaBox[0 0 ${width} ${height}]${resources}/Contents ${page + 1} 0 R`,
    );
    const content = `q ${width} 0 0 ${height} 0 0 cm /I${index} Do Q`;
    writeObject(`/Length ${content.length}`, content);
    if (picture < page) return;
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

/** The numbers of each page's objects: the page, its content, and its picture where that is new. */
function numberedPages(jpegs: readonly Uint8Array[]) {
  const pictures = new Map<Uint8Array, number>();
  let next = 3;
  return jpegs.map((jpeg) => {
    const page = next;
    const picture = pictures.get(jpeg) ?? page + 2;
    next += pictures.has(jpeg) ? 2 : 3;
    pictures.set(jpeg, picture);
    return { jpeg, page, picture };
  });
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
