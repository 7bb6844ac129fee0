/** What the program is called differs by place; every spelling stands here. */

const businessName = String(import.meta.env.VITE_BUSINESS_NAME ?? "").trim();

/** An edition that was made for one business: it bears that business's name, and its logo may take the place of ours. */
export const isOwnBrand = businessName !== "";

/** In the header, on the lock screen and on top of exports. */
export const appDisplayName = businessName || "زهرلون";

/** On papers, each in its own language. */
export const paperBrand = (language?: "ar" | "en") =>
  language === "en" ? businessName || "Zahralon" : appDisplayName;

/** Under the display name and in running text. */
export const productName = "طبريكسو";

/** Title of the English page. */
export const englishProductName = businessName || "Tabrixo";

/** Begins the name of every backup file; restoring looks for it. */
export const backupFilePrefix = "Tabrixo-backup-";

export const appVersion = "2.17.128";

/** Compared with the build number of a release announcement: a larger one is newer. */
export const appBuild = 188;
