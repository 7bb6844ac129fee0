export const asText = (pdf: Uint8Array) => new TextDecoder("latin1").decode(pdf);

/** The pictures of a PDF's pages, as another program would take them out. */
export function picturesIn(pdf: Uint8Array<ArrayBuffer>): Blob[] {
  const images = /DCTDecode\/Length (\d+)>>stream\n/g;
  return [...asText(pdf).matchAll(images)].map(({ 0: head, 1: length, index }) => {
    const start = index + head.length;
    return new Blob([pdf.subarray(start, start + Number(length))], { type: "image/jpeg" });
  });
}
