/** One section of the item catalogue: ready names to choose from. Choosing one creates no stock item. */
export interface ItemSection {
  /** Short lower-case words for built-in sections; starts "sec-" for the user's own. */
  id: string;
  name: string;
  /** The unit that an item chosen here gets. */
  unit: string;
  /** Item names in display order. */
  items: readonly string[];
  /** The list of medicines: its names come from the drug index. Never stored. */
  drug?: true;
}

/** The sections with which a business of one trade can start. */
export interface BusinessTemplate {
  /** Key of the trade, unique among the templates. */
  k: string;
  /** Title. */
  n: string;
  secs: readonly ItemSection[];
}
