import { wrapText } from "../core/paper/fitText.ts";

/** The lines of a text in the context's present font; empty paragraphs give none. */
export const wrapCanvasText = (
  context: Pick<CanvasRenderingContext2D, "measureText">,
  text: string,
  width: number,
): string[] =>
  text
    .split("\n")
    .flatMap((paragraph) =>
      wrapText(paragraph, anySize, width, (line) => context.measureText(line).width),
    );

const anySize = { size: 0 };
