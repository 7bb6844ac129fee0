import { afterEach, expect, test } from "vitest";
import { page } from "vitest/browser";

import { cashBox, cashEntry } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { draw } from "../../kit/testPage.tsx";
import { BranchesView } from "./BranchesView.tsx";

afterEach(() => loggedInUser.set(null));

test.each([
  { right: "cash", sums: 2 },
  { right: "inv", sums: 0 },
])("who has the right $right sees $sums sums of the boxes", ({ right, sums }) => {
  loggedInUser.set({ role: "staff", perms: [right] } as Partial<UserRecord> as UserRecord);
  const change = () => true;
  draw(
    <BranchesView
      {...{ items: [], whs: [], brs: [], onWhs: change, onBrs: change, onCashBr: change }}
      cashBoxes={[cashBox({ name: "درج المحل", e: [cashEntry({ inn: 5150 })] })]}
      onWarehouse={change}
      onClose={change}
    />,
  );
  expect(page.getByText("درج المحل").elements()).toHaveLength(1);
  expect(page.getByText("5,150").elements()).toHaveLength(sums);
});
