import icons from "./icons.json";

/** Icon name or section id → its outline on a grid of 24 × 24, drawn as a stroke. */
export const iconPaths: Readonly<Record<string, string>> = icons.paths;

/** The outline of an icon; an unknown name shows the dashboard's. */
export const iconPath = (name: string) => iconPaths[name] ?? icons.paths.dash;
