/** The name of an account from that of its sheet; "" for one that a spreadsheet program gave. */
export function accountNameOfSheet(sheetName: string): string {
  const name = sheetName.trim();
  return /^(?:sheet|ورقة|صفحة)\s*\d*$/i.test(name) ? "" : name;
}

export const withoutExtension = (fileName: string) => fileName.replace(/\.[^.]*$/, "");
