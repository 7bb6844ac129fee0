import type { ComponentType } from "react";

import { ChecklistTab } from "./ChecklistTab.tsx";
import { ContentTab } from "./ContentTab.tsx";
import { InterviewTab } from "./InterviewTab.tsx";
import { JobsTab } from "./JobsTab.tsx";
import { MarketNotesTab } from "./MarketNotesTab.tsx";
import { NewsTab } from "./NewsTab.tsx";
import { PortfolioTab } from "./PortfolioTab.tsx";
import { PriceWatchTab } from "./PriceWatchTab.tsx";
import type { ToolProps } from "./toolProps.ts";
import { WatchListTab } from "./WatchListTab.tsx";

interface ToolTab {
  value: string;
  label: string;
  Tool: ComponentType<ToolProps>;
}

const FilmLists = (props: ToolProps) => <ChecklistTab {...props} group="ph" />;
const TripLists = (props: ToolProps) => <ChecklistTab {...props} group="ps" />;

export const dailyToolTabs: readonly ToolTab[] = [
  { value: "pw", label: "مراقبة الأسعار", Tool: PriceWatchTab },
  { value: "jb", label: "الوظايف", Tool: JobsTab },
  { value: "ct", label: "المحتوى والمقالات", Tool: ContentTab },
  { value: "nw", label: "الأخبار", Tool: NewsTab },
  { value: "fl", label: "معرض الأعمال", Tool: PortfolioTab },
  { value: "iv", label: "مقابلات وسوق العمل", Tool: InterviewTab },
  { value: "co", label: "السوق والمنافسين", Tool: MarketNotesTab },
  { value: "ph", label: "تصوير ومونتاج", Tool: FilmLists },
  { value: "ps", label: "رحلات ومشتريات", Tool: TripLists },
  { value: "sv", label: "المراقبة التلقائية", Tool: WatchListTab },
];

/** A group opens on the first of its tabs; in sight they stand in the order of the tabs above. */
export const dailyToolGroups = [
  { value: "m", label: "أسعار ومشتريات", tabs: ["pw", "ps"] },
  { value: "w", label: "شغل وفرص", tabs: ["jb", "iv", "fl"] },
  { value: "c", label: "محتوى وأخبار", tabs: ["ct", "nw", "ph"] },
  { value: "b", label: "السوق والمنافسين", tabs: ["co"] },
  { value: "s", label: "مراقبة تلقائية", tabs: ["sv"] },
];
