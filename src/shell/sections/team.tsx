import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { binned } from "../../books/postings/binned.ts";
import { postPayroll, undoPayrollPosting } from "../../books/postings/payrollPosting.ts";
import { useLive } from "../../core/live.ts";
import { tell } from "../../core/messages.ts";
import type { PayrollEvents } from "../../team/payroll/PayrollSheet.tsx";
import { HrScreen } from "../../team/staff/HrScreen.tsx";
import { changerOf, post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Staff = memo(HrScreen);

const changeStaff = changerOf("staff");
const changePayroll = changerOf("payroll");
const payrollEvents: PayrollEvents = {
  onPay: (event) => post(postPayroll, event),
  onUndoPay: (event) => post(undoPayrollPosting, event),
};

export const teamSections: SectionScreens = {
  hr: function StaffSection() {
    const bin = useLive(stores.bin);
    const deletedBoxes = useMemo(() => binned(bin, "cash").map(({ b }) => b), [bin]);
    return (
      <Staff
        hr={useLive(stores.staff)}
        setHr={changeStaff}
        pay={useLive(stores.payroll)}
        setPay={changePayroll}
        cash={useLive(stores.cash)}
        deletedBoxes={deletedBoxes}
        onMsg={tell}
        {...payrollEvents}
      />
    );
  },
};
