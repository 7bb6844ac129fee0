/*
 * Offers the things that can be put on a design: text, product data, a picture or logo from a
 * file, a stored logo, and a set of ready shapes. Nothing is added here; a press passes a ready
 * element, a file or a stored logo to the parent, which changes the design. Positions and sizes
 * are percentages of the page, so the same starting values fit any paper.
 */
import { memo, type ReactNode } from "react";

import type { DesignElement, Logo } from "../../core/records/studio.ts";
import { Group } from "../../kit/Group.tsx";
import { Pick, PicturePicks } from "../PicturePicks.tsx";
import { StudioIcon, type StudioIconName } from "../StudioIcon.tsx";
import { samples } from "./layouts.ts";

/**
 * The id is left out because these are patterns: the same object is handed over at each press, and
 * two elements must not share an id.
 */
type NewElement = Omit<DesignElement, "id">;

const pageColour = "#17345c";

/**
 * Several buttons can share one kind: rectangle, oval and line are all rect. The oval is a rect
 * with rd at 50, the line one with a height of 0.8. The label also serves as the React key, so it
 * must stay unique.
 */
const ways: { icon: StudioIconName; label: string; element: NewElement }[] = [
  {
    icon: "bar",
    label: "+ باركود",
    element: { k: "bar", x: 25, y: 84, w: 50, h: 15, t: "" },
  },
  {
    icon: "rect",
    label: "+ مستطيل",
    element: { k: "rect", x: 5, y: 5, w: 90, h: 10, bg: "#d9822b", rd: 0 },
  },
  {
    icon: "oval",
    label: "+ دايرة / بيضاوي",
    element: { k: "rect", x: 35, y: 35, w: 30, h: 21, bg: "#d9822b", rd: 50 },
  },
  {
    icon: "line",
    label: "+ خط",
    element: { k: "rect", x: 8, y: 50, w: 84, h: 0.8, bg: pageColour, rd: 0 },
  },
  {
    icon: "frm",
    label: "+ إطار زخرفي",
    element: { k: "frm", fs: 1, x: 2, y: 2, w: 96, h: 96, col: pageColour, bd: 3 },
  },
  {
    icon: "place",
    label: "+ مكان صورة فاضي",
    element: { k: "img", x: 10, y: 10, w: 80, h: 40, img: "" },
  },
];

const newText: NewElement = {
  k: "text",
  x: 10,
  y: 10,
  w: 80,
  h: 10,
  t: samples.text,
  sz: 6,
  b: true,
  col: "#111111",
  al: "c",
};
/**
 * Starts centred across the page: 5 on the left plus 90 of width leaves 5 on the right.
 */
const newCard: NewElement = { k: "card", x: 5, y: 20, w: 90, h: 60, cv: "tbl", pal: 0 };

interface AddElementsProps {
  logos: readonly Logo[];
  /** A stored logo as a small picture. */
  logoPicture: (logo: Logo) => ReactNode;
  onAdd: (element: NewElement) => void;
  /**
   * The flag tells the parent how to read the file and, for a new element, which size to start
   * with.
   */
  onPicture: (file: File, isLogo: boolean) => void;
  onLogo: (logo: Logo) => void;
}

export const AddElements = memo((props: AddElementsProps) => {
  const { logos, logoPicture, onAdd, onPicture, onLogo } = props;
  return (
    <Group label="إضافة عناصر" heading id="studio-add">
      <PicturePicks className="is-six is-line">
        <Pick picture={<StudioIcon n="text" />} onClick={() => onAdd(newText)}>
          + نص
        </Pick>
        <Pick picture={<StudioIcon n="card" />} onClick={() => onAdd(newCard)}>
          + بيانات المنتج
        </Pick>
        <PickFile icon="img" onFile={(file) => onPicture(file, false)}>
          + صورة (كارت العميل)
        </PickFile>
        <PickFile icon="logo" onFile={(file) => onPicture(file, true)}>
          + لوجو (PNG)
        </PickFile>
        {logos.map((logo) => (
          <Pick key={logo.id} picture={logoPicture(logo)} onClick={() => onLogo(logo)}>
            {"+ لوجو: "}
            <bdi data-nolang="1">{logo.name}</bdi>
          </Pick>
        ))}
        {ways.map(({ icon, label, element }) => (
          <Pick key={label} picture={<StudioIcon n={icon} />} onClick={() => onAdd(element)}>
            {label}
          </Pick>
        ))}
      </PicturePicks>
      <p className="tx-soft">
        الصور بتتحفظ داخل التطبيق (والنسخة الاحتياطية). استخدم صور بحجم معقول.
      </p>
    </Group>
  );
});

interface PickFileProps {
  icon: StudioIconName;
  onFile: (file: File) => void;
  children: ReactNode;
}

const PickFile = ({ icon, onFile, children }: PickFileProps) => (
  <label className="tx-way">
    <StudioIcon n={icon} />
    <span>{children}</span>
    <input
      type="file"
      className="tx-sr"
      accept="image/*"
      onChange={({ target }) => {
        // The file is taken out before the input is cleared, because clearing empties its list. A
        // list without files gives undefined, and then onFile is not called.
        const [file] = target.files ?? [];
        target.value = ""; // so that the same file can be chosen again
        if (file) onFile(file);
      }}
    />
  </label>
);
