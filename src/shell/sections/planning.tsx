import { memo } from "react";

import { stores } from "../../books/books.ts";
import {
  addAssignment,
  addAssignmentPayment,
  deleteAssignment,
  deleteAssignmentPayment,
  setAssignmentStatus,
  setAssignmentValue,
} from "../../books/postings/assignmentPosting.ts";
import { spendOnProject } from "../../books/postings/projectPosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { LogisticsData } from "../../core/records/logistics.ts";
import type { Project } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import {
  type AssignmentEvents,
  AssignmentsScreen,
} from "../../trade/assignments/AssignmentsScreen.tsx";
import { CapitalPlanner } from "../../trade/capitalPlans/CapitalPlanner.tsx";
import { FeasibilityScreen } from "../../trade/feasibility/FeasibilityScreen.tsx";
import type { ProjectExpenseForm } from "../../trade/projects/ProjectExpense.tsx";
import { ProjectsScreen } from "../../trade/projects/ProjectsScreen.tsx";
import { LogisticsScreen } from "../../trade/transport/LogisticsScreen.tsx";
import { settingsChanger } from "../changeSettings.ts";
import { changerOf, changerWithin, post, runPosting } from "../post.ts";
import { useAi } from "../useAi.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Assignments = memo(AssignmentsScreen);
const Projects = memo(ProjectsScreen);
const Feasibility = memo(FeasibilityScreen);
const Logistics = memo(LogisticsScreen);

const assignmentEvents: AssignmentEvents = {
  onNew: (draft) => post(addAssignment, draft),
  onPay: ({ id }, amount, note, boxId) =>
    runPosting(addAssignmentPayment, { id, amount, note, boxId }),
  onDelPay: ({ id }, payId) => post(deleteAssignmentPayment, { id, payId }),
  onStatus: ({ id }, st) => post(setAssignmentStatus, { id, st }),
  onEditVal: ({ id }, val) => post(setAssignmentValue, { id, val }),
  onDel: ({ id }) => post(deleteAssignment, id),
};

const changePlans = changerOf("capitalPlans", { log: "تعديل في خطط رأس المال" });

function Planner() {
  return (
    <CapitalPlanner ai={useAi()} plans={useLive(stores.capitalPlans)} setPlans={changePlans} />
  );
}
const planner = <Planner />;

const changeProjects = changerWithin(
  settingsChanger("تعديل في المشاريع", "deal"),
  ({ prj }) => prj ?? noProjects,
  (settings, prj) => ({ ...settings, prj }),
);
const spend = (projectId: string, expense: ProjectExpenseForm) =>
  post(spendOnProject, { projectId, ...expense });

const noProjects: Project[] = [];

const changeTransport = changerWithin(
  settingsChanger(),
  ({ lg }) => lg ?? noTransport,
  (settings, lg) => ({ ...settings, lg }),
);
const noTransport: LogisticsData = {};

export const planningSections = {
  asg: function AssignmentsSection() {
    return (
      <Assignments
        list={useLive(stores.assignments)}
        parties={useParties().all}
        boxes={useLive(stores.cash)}
        planner={planner}
        {...assignmentEvents}
      />
    );
  },
  prj: function ProjectsSection() {
    const { prj = noProjects } = useSettings();
    return (
      <Projects
        prjs={prj}
        setPrjs={changeProjects}
        cash={useLive(stores.cash)}
        parties={useParties().all}
        onSpend={spend}
      />
    );
  },
  fsb: function FeasibilitySection() {
    return <Feasibility onMsg={showMessage} />;
  },
  lgs: function LogisticsSection() {
    const { lg = noTransport, dc } = useSettings();
    return (
      <Logistics
        data={lg}
        unit={currencySymbol(dc || "EGP")}
        onChange={changeTransport}
        onMsg={showMessage}
      />
    );
  },
} satisfies SectionScreens;
