import { useEffect, useState } from "react";

import {
  type DrugSuggestion,
  isDrugIndexEnabled,
  loadDrugIndex,
  searchDrugIndex,
} from "../itemSections/drugIndex.ts";

const pauseMs = 150;
const none: DrugSuggestion[] = [];

/** Medicines for the text that is being typed, once the user pauses; without the name that already stands there. */
export function useDrugSuggestions(text: string, value: string): DrugSuggestion[] {
  const query = text.trim();
  const isAsked = query.length >= 2 && isDrugIndexEnabled();
  const [found, setFound] = useState(none);
  if (!isAsked && found !== none) setFound(none);

  useEffect(() => {
    if (!isAsked) return undefined;
    let isOver = false;
    const search = async () => {
      const index = await loadDrugIndex();
      if (!isOver) setFound(searchDrugIndex(index, query));
    };
    const timer = setTimeout(() => void search(), pauseMs);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [isAsked, query]);

  return found.filter(({ n }) => n !== value);
}
