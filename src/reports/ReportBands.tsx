import { AgeSplit } from "../core/forms/AgeSplit.tsx";
import { Hero } from "../kit/Hero.tsx";
import type { ReportBand } from "./reportFrame.ts";

/** The answer of a report at a glance. */
export const ReportBands = ({ bands }: { bands: readonly ReportBand[] }) =>
  bands.map(({ label, value, unit, parts, ages }) => (
    <Hero key={label} label={label} value={value} unit={unit} parts={parts} low={!ages}>
      {ages && <AgeSplit ages={ages} />}
    </Hero>
  ));
