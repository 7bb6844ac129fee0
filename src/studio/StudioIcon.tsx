const paths = {
  text: "M5 7V5h14v2M12 5v14M9 19h6",
  card: "M4 5h16v14H4zM4 10h16M14 10v9M4 14.5h16",
  img: "M4 5h16v14H4zM4 16l4.5-4.5 4 4 2.5-2.5 5 5M15 9a1 1 0 1 0 .01 0",
  logo: "M12 3l2.6 2 3.3-.1.9 3.1 2.7 1.9L20.3 13l1.2 3.1-2.7 1.9-.9 3.1-3.3-.1L12 23l-2.6-2-3.3.1-.9-3.1L2.5 16l1.2-3-1.2-3.1L5.2 8l.9-3.1 3.3.1zM12 9a4 4 0 1 0 .01 0",
  bar: "M4 5v14M7 5v14M10 5v14M13.5 5v14M16 5v14M20 5v14",
  rect: "M4 6h16v12H4z",
  oval: "M12 5c5 0 9 3.1 9 7s-4 7-9 7-9-3.1-9-7 4-7 9-7z",
  line: "M4 12h16",
  frm: "M4 4h16v16H4zM7 7h10v10H7z",
  place: "M4 5h3M10 5h4M17 5h3v3M20 11v3M20 17v2h-3M14 19h-4M7 19H4v-3M4 13v-2M4 8V5",
  eye: "M2 12s3.5-7 10-7 10 7 10 7-3.5 7-10 7S2 12 2 12zM12 9a3 3 0 1 0 .01 0",
  hidden:
    "M4 4l16 16M2 12s3.5-7 10-7c1.6 0 3 .4 4.3 1M20 9c1.3 1.5 2 3 2 3s-3.5 7-10 7c-2.4 0-4.4-.9-6-2",
  lock: "M6 11h12v9H6zM8.5 11V8a3.5 3.5 0 0 1 7 0v3",
  free: "M6 11h12v9H6zM8.5 11V8a3.5 3.5 0 0 1 6.7-1.4",
  up: "M12 19V5M6 11l6-6 6 6",
  down: "M12 5v14M6 13l6 6 6-6",
  flat: "M6 3h12v18H6zM6 6h12",
  gus: "M5 3h14v18H5zM5 6h14M8 6v15M16 6v15",
  sack: "M7 3h10l-1 3c2 3 3 6 3 10 0 3-1 5-2 5H7c-1 0-2-2-2-5 0-4 1-7 3-10zM8 6h8",
  shop: "M5 8h14v13H5zM9 8V6a3 3 0 0 1 6 0v2",
  box: "M4 8l8-4 8 4v9l-8 4-8-4zM4 8l8 4 8-4M12 12v9",
  lbl: "M4 6h16v12H4zM7 10h10M7 14h6",
};

export type StudioIconName = keyof typeof paths;

/** Shapes, elements and the tools of the layers. */
export const StudioIcon = ({ n }: { n: StudioIconName }) => (
  <svg viewBox="0 0 24 24" aria-hidden="true">
    <path d={paths[n]} />
  </svg>
);
