import { Fragment } from "react";

import { Group } from "../../kit/Group.tsx";
import { releaseNotes } from "./releaseNotes.ts";

// The latest stand in sight; below the older ones wait the user's own ideas.
const shownCount = 4;

/** What each release brought, newest first. */
export const ReleaseNotes = () => (
  <Group label="الجديد في كل إصدار" heading>
    <Notes rows={releaseNotes.slice(0, shownCount)} />
    <details className="tx-folds">
      <summary>الإصدارات اللي قبلها</summary>
      <Notes rows={releaseNotes.slice(shownCount)} />
    </details>
  </Group>
);

const Notes = ({ rows }: { rows: typeof releaseNotes }) => (
  <dl className="tx-releases">
    {rows.map(([version, date, text]) => (
      <Fragment key={version}>
        <dt>
          <bdi>{version}</bdi> · <bdi>{date}</bdi>
        </dt>
        <dd>{text}</dd>
      </Fragment>
    ))}
  </dl>
);
