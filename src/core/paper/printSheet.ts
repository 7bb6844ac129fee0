import { printPage } from "./outlets.ts";

/** Prints the element of the class "pay-sheet" alone; the title names the print job. */
export function printSheet(title: string): void {
  const { classList } = document.body;
  classList.add("pay-print");
  // The page needs a moment to take the other layout, and a host to take its picture of it.
  setTimeout(() => {
    printPage(title);
    setTimeout(() => classList.remove("pay-print"), 800);
  }, 100);
}
