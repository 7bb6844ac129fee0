/*
 * Draws the controls that narrow a list of movements: place, period, search text and direction,
 * with a button that prints under the given title. It keeps no state: the values come in as props
 * and each change goes out through a callback, so a control shows its new value only after the
 * caller passes it back. The row of two dates appears only while the chosen period is "r".
 */
import type { ComponentProps } from "react";

import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { DateRange } from "../forms/DateRange.tsx";
import { SearchBox } from "../forms/SearchBox.tsx";
import { printSheet } from "../paper/printSheet.ts";
import { directions, type MovementFilter, movementPeriods } from "./movementFilter.ts";

interface MovementFiltersProps {
  title: string;
  filter: MovementFilter;
  onFilter: (filter: MovementFilter) => void;
  placeLabel: string;
  /** All places together first. */
  places: ComponentProps<typeof SelectField>["options"];
  /**
   * Kept apart from the filter: typing calls onSearch alone and leaves the filter object as it
   * was.
   */
  search: string;
  onSearch: (text: string) => void;
  searchHint: string;
  /** Offers a period from one date to another. */
  hasRange?: boolean;
  /** Name of the printed document. */
  printTitle: string;
}

export function MovementFilters(props: MovementFiltersProps) {
  const { title, filter, onFilter, placeLabel, places } = props;
  const { search, onSearch, searchHint, hasRange, printTitle } = props;
  // Lays the changed fields over the filter of this render, so picking another period keeps the
  // place, the direction and the dates already entered. Two calls within one render both start
  // from the same filter, and the second would undo the first; fields that change together belong
  // in one call.
  const set = (fields: Partial<MovementFilter>) => onFilter({ ...filter, ...fields });
  return (
    <Group label={title} heading className="ac-noprint">
      {/* The words of a range need a line of their own on a phone. */}
      <div className={hasRange ? "tx-fields" : "tx-fields is-pair"}>
        <SelectField
          label={placeLabel}
          value={filter.place}
          onChange={(place) => set({ place })}
          options={places}
        />
        <SelectField
          label="الفترة"
          value={filter.period}
          onChange={(period) => set({ period })}
          options={
            hasRange ? movementPeriods : movementPeriods.filter(({ value }) => value !== "r")
          }
        />
        <SearchBox
          label="بحث"
          type="search"
          placeholder={searchHint}
          value={search}
          onChange={onSearch}
        />
      </div>
      <Segments
        label="الاتجاه"
        value={filter.direction}
        onChange={(direction) => set({ direction })}
        options={directions}
      />
      {filter.period === "r" && (
        <div className="tx-fields is-pair">
          <DateRange from={filter.from} to={filter.to} onChange={set} />
        </div>
      )}
      <div className="tx-actions">
        <PlainButton variant="secondary" onClick={() => printSheet(printTitle)}>
          طباعة تقرير الحركات / PDF
        </PlainButton>
      </div>
    </Group>
  );
}
