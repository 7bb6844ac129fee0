import type { Drawing, Measure, TextDrawing, TextStyle } from "./drawings.ts";
import { fitText, fittingSize } from "./fitText.ts";

export type Place = Pick<TextDrawing, "start" | "y"> & Partial<Pick<TextDrawing, "align">>;

export interface PaperOptions {
  measure: Measure;
  isEnglish: boolean;
  /** What is drawn must end above this line. */
  lastLine: number;
  /** Draws the top of a new page and sets `y` below it. */
  drawTop: (paper: Paper) => void;
}

/** Takes drawings from the top down and opens a new page when one is full. */
export class Paper {
  readonly pages: Drawing[][] = [];
  readonly options: PaperOptions;
  /** Where the next thing goes. */
  y = 0;
  /** What has to fit below it on the same page. */
  below = 0;

  constructor(options: PaperOptions) {
    this.options = options;
    this.newPage();
  }

  newPage(): void {
    this.pages.push([]);
    this.options.drawTop(this);
  }

  hasRoom(height: number): boolean {
    return this.y + height + this.below <= this.options.lastLine;
  }

  /** Opens a new page when this height does not fit any more, and says whether it did. */
  ensure(height: number): boolean {
    const isFull = !this.hasRoom(height);
    if (isFull) this.newPage();
    return isFull;
  }

  /** With a width, a text that is too long for it is drawn smaller or cut. */
  text(text: string, place: Place, style: TextStyle, width = Infinity): void {
    const fitted =
      width === Infinity ? { text, style } : fitText(text, style, width, this.options.measure);
    if (text)
      this.draw({ kind: "text", align: "start", ...place, ...fitted.style, text: fitted.text });
  }

  /** A text that may not lose a letter: one that is too long is only drawn smaller. */
  whole(text: string, place: Place, style: TextStyle, width: number): void {
    const size = fittingSize(text, style, width, 10, this.options.measure);
    this.text(text, place, { ...style, size });
  }

  box(start: number, y: number, width: number, height: number, fill: string, outline = ""): void {
    this.draw({ kind: "box", start, y, width, height, fill, outline });
  }

  draw(drawing: Drawing): void {
    this.pages.at(-1)?.push(drawing);
  }
}
