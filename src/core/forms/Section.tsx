import { Group, type GroupProps } from "../../kit/Group.tsx";
import { hasRight } from "../access/rights.ts";

/** The kit's group. The one that deletes a customer is hidden without the right. */
export function Section(props: GroupProps) {
  if (props.label === "حذف العميل" && !hasRight("del")) return null;
  return <Group {...props} />;
}
