import type { CollectionSettings } from "../../core/records/settings.ts";
import { timeAgoText } from "../../core/values/dues.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";

const kinds: Record<string, string> = {
  wa: "واتساب",
  call: "اتصال",
  ok: "تم التحصيل",
};
const shownLines = 10;

/** Who was reminded lately, and how. */
export function ContactLog({ lines }: { lines: NonNullable<CollectionSettings["lg"]> }) {
  if (lines.length === 0) return null;
  return (
    <Group label="آخر التذكيرات" heading>
      <Rows>
        {lines.slice(0, shownLines).map(({ c, n, t, k }, place) => (
          <Row
            key={`${c} ${t} ${place}`}
            title={<span data-nolang="1">{n}</span>}
            small={timeAgoText(t)}
            end={<small>{kinds[k] ?? k}</small>}
          />
        ))}
      </Rows>
    </Group>
  );
}
