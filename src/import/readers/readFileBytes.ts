/** The bytes of a picked file. Some web views answer the short way with nothing; the old reader is left then. */
export async function readFileBytes(file: File): Promise<Uint8Array<ArrayBuffer>> {
  const whole = await file.arrayBuffer().catch(() => undefined);
  if (whole?.byteLength) return new Uint8Array(whole);
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener("load", () => resolve(new Uint8Array(reader.result as ArrayBuffer)));
    reader.addEventListener("error", () =>
      reject(new Error(`FileReader: ${reader.error?.name ?? "error"}`)),
    );
    reader.readAsArrayBuffer(file);
  });
}
