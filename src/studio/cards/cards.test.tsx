/*
 * Checks in each layout that an address without spaces is made to fit.
 */
import { expect, test } from "vitest";

import { renderProductCard } from "./drawCard.ts";
import type { CardData } from "./productFields.ts";

const email = `${"export.department.".repeat(3)}@alfayoumi-trading.example.com`;

test.each(["tbl", "ctr", "strip", "wide"] as const)(
  "a long e-mail stays within the frame of a card drawn as %s",
  async (v) => {
    const card: CardData = { title: "بصل أحمر", f: { email }, x: [], pal: 0, v, lg: "ar" };
    const canvas = await renderProductCard(card, 500);
    // The frame starts 10 pixels in at this width, so the outer six must stay pure white.
    const outside = canvas.getContext("2d")!.getImageData(0, 0, 6, canvas.height).data;
    expect(Math.min(...outside)).toBe(255);
  },
);
