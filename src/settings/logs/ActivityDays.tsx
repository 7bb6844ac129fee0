/*
 * Lists activity rows under day headings. byDay cuts the incoming list into runs of the same day,
 * each run becomes a section, and ActionText splits a row's text into what was done and the name
 * it concerns. Names and reasons carry data-nolang, while the placeholder for a missing user does
 * not. The rows must arrive sorted by time, as nothing is sorted here.
 */
import { timeOfDay, longDay } from "../../core/language/dayTexts.ts";
import { Rows } from "../../kit/Rows.tsx";
import { type ActivityLogRow, actionParts, kindLabel, nobody } from "./activityRows.ts";

/** Rows under a heading for each day. */
export const ActivityDays = ({ rows }: { rows: readonly ActivityLogRow[] }) => (
  <>
    {byDay(rows).map(({ day, rows: ofDay }) => (
      <section key={`${day}${ofDay[0]!.id}`} className="tx-stack">
        <h3>{day}</h3>
        <Rows>
          {ofDay.map((row) => (
            <li key={row.src + row.id} className="tx-note">
              <ActionText {...row} />
              {row.why && (
                <small>
                  السبب: <span data-nolang="1">{row.why}</span>
                </small>
              )}
              <small>
                <bdi>{timeOfDay(row.t)}</bdi>
                {" · "}
                <span data-nolang={row.who === nobody ? undefined : "1"}>{row.who}</span>
                {" · "}
                <span>{kindLabel(row.k)}</span>
              </small>
            </li>
          ))}
        </Rows>
      </section>
    ))}
  </>
);

function ActionText(row: ActivityLogRow) {
  const [action, name] = actionParts(row);
  return (
    <b>
      <span>{action}</span>
      <span data-nolang="1">{name}</span>
    </b>
  );
}

function byDay(rows: readonly ActivityLogRow[]) {
  const days: { day: string; rows: ActivityLogRow[] }[] = [];
  for (const row of rows) {
    const day = longDay(row.t);
    const last = days.at(-1);
    // Compares with the latest group alone, so days 5, 5, 4 give two groups, but 5, 4, 5 would
    // give three.
    if (last?.day === day) last.rows.push(row);
    else days.push({ day, rows: [row] });
  }
  return days;
}
