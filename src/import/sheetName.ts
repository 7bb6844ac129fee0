/** The name of an account from that of its sheet; "" for one that a program gave. */
export function accountNameOfSheet(sheetName: string): string {
  const name = sheetName.trim();
  return /^(?:(?:sheet|ورقة|صفحة)\s*\d*|كشف حساب)$/i.test(name) ? "" : name;
}

/** The same from the name of its file. Our own statements put the day behind it. */
export function accountNameOfFile(fileName: string): string {
  const name = fileName.replace(/\.[^.]*$/, "");
  return /^كشف-(.+)-\d{4}-\d\d-\d\d$/.exec(name)?.[1] ?? name;
}
