import { expect, test } from "vitest";

import type { Party } from "../../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../../core/records/settings.ts";
import { collectionAlert } from "../collectionAlerts.ts";
import {
  wasContactedToday,
  withCollected,
  withContact,
  withMute,
  withSnooze,
} from "./collectionActions.ts";

/** The last evening of the year: a snooze of a day lies in the next one. */
const now = new Date(2026, 11, 31, 23);
const sale = { id: "e-seed", d: "1/10/2026", t: "بيع", db: 100, cr: 0, qi: 0, qo: 0, p: 0 };
const party: Party = { id: "c-1", name: "أحمد", cur: "EGP", e: [sale] };
const agreed: CollectionSettings = { ...defaultCollectionSettings, dok: true };
const isAsked = (settings: CollectionSettings, who = party, day = now) =>
  collectionAlert(who, settings, [], day) !== null;

test("a snoozed reminder is back on its day", () => {
  const snoozed = withSnooze(agreed, "c-1", 1, now);
  expect([isAsked(snoozed), isAsked(snoozed, party, new Date(2027, 0, 1, 8))]).toEqual([
    false,
    true,
  ]);
});

test("a collected balance is quiet until the customer owes more", () => {
  const collected = withCollected(agreed, party, 100);
  const more = { ...party, e: [sale, { ...sale, db: 0.5 }] };
  expect([isAsked(collected), isAsked(collected, more)]).toEqual([false, true]);
});

test("muted and asked again", () => {
  const muted = withMute(agreed, "c-1", true);
  expect([isAsked(muted), isAsked(withMute(muted, "c-1", false))]).toEqual([false, true]);
});

test("the log holds the newest 200 and knows who was reminded today", () => {
  let settings = agreed;
  for (let i = 0; i < 201; i++)
    settings = withContact(settings, party, "call", "f", now.getTime() + i);
  expect([settings.lg?.length, settings.lg?.[0]?.t]).toEqual([200, now.getTime() + 200]);
  expect([
    wasContactedToday(settings, "c-1", now),
    wasContactedToday(settings, "c-2", now),
  ]).toEqual([true, false]);
  expect(wasContactedToday(settings, "c-1", new Date(2027, 0, 1, 1))).toBe(false);
});
