import { expect, test } from "vitest";

import { books } from "../../../test/builders.ts";
import { badDrive, Device, randomFrom } from "../../../test/devices.ts";
import {
  defaultCollectionSettings,
  defaultSettings,
  type Project,
  type Settings,
} from "../../core/records/settings.ts";
import { exchange } from "../merge/exchange.ts";
import { backupText } from "./backupText.ts";
import { mergeRules } from "./bookSnapshot.ts";
import { planRestore } from "./planRestore.ts";

const task = (id: string, fields = {}) => ({
  id,
  t: "",
  own: "",
  due: "",
  pr: 0,
  dn: false,
  u: 0,
  ...fields,
});
/** Older projects, and their tasks, are numbered from 1. */
const project = (id: string): Project => ({
  id,
  name: "عمارة",
  cur: "EGP",
  budget: 9,
  d: "",
  items: [
    {
      id: "pi-1",
      n: "نقل",
      b: 0,
      l: [],
    },
  ],
  ts: [task("1"), task("2")],
});
const start = books({ settings: { ...defaultSettings, prj: [project("1"), project("2")] } });

type Change = (settings: Settings) => Partial<Settings>;

const inProject =
  (id: string, change: (project: Project) => Partial<Project>): Change =>
  ({ prj = [] }) => ({
    prj: prj.map((old) => (old.id === id ? { ...old, ...change(old) } : old)),
  });
const collecting =
  (fields: object): Change =>
  ({ ct = defaultCollectionSettings }) => ({ ct: { ...ct, ...fields } });
const call = (c: string, t: number) => ({ c, n: "", t, k: "call", tn: "f" });

function twoDevices() {
  let time = 1_000_000;
  const devices = [new Device(start, () => ++time), new Device(start, () => ++time)] as const;
  const drive = badDrive(randomFrom(1));
  drive.isGood = true;
  return {
    devices,
    change: (device: Device, change: Change) => {
      const { settings } = device.books;
      device.change({ ...device.books, settings: { ...settings, ...change(settings) } });
    },
    synchronise: async () => {
      for (const device of [...devices, ...devices])
        await exchange(device, drive, mergeRules, device.last);
      return devices.map(({ books: { settings } }) => settings);
    },
  };
}

test.each<{ name: string; first: Change; second: Change; gives: object }>([
  {
    name: "two people collect",
    first: collecting({ no: { "c-1": true }, sn: { "c-2": "30/12/2026" }, lg: [call("c-1", 5)] }),
    second: collecting({ ok: { "c-3": 50 }, lg: [call("c-3", 6), call("c-2", 4)] }),
    gives: {
      ct: {
        no: { "c-1": true },
        sn: { "c-2": "30/12/2026" },
        ok: { "c-3": 50 },
        lg: [call("c-3", 6), call("c-1", 5), call("c-2", 4)],
      },
    },
  },
  {
    name: "the first mute anywhere takes back no setting",
    first: () => ({ vat: 10 }),
    second: collecting({ no: { "c-1": true } }),
    gives: { vat: 10, ct: { no: { "c-1": true } } },
  },
  {
    name: "a task deleted in one project stays in the next, whoever does the others",
    first: inProject("1", () => ({ ts: [task("2")] })),
    second: inProject("1", () => ({ ts: [task("1"), task("2", { own: "منى" })] })),
    gives: { prj: [{ ts: [task("2", { own: "منى" })] }, { ts: [task("1"), task("2")] }] },
  },
  {
    name: "a project is renamed, then a task of it done elsewhere",
    first: inProject("1", () => ({ name: "فيلا" })),
    second: inProject("1", () => ({ ts: [task("1", { dn: true }), task("2")] })),
    gives: { prj: [{ name: "فيلا", ts: [{ dn: true }, { dn: false }] }, {}] },
  },
])("of two devices: $name", async ({ first, second, gives }) => {
  for (const order of [
    [first, second],
    [second, first],
  ] as const) {
    const { devices, change, synchronise } = twoDevices();
    order.forEach((what, i) => change(devices[i]!, what));
    for (const settings of await synchronise()) expect(settings).toMatchObject(gives);
  }
});

test("an older program marks a project as a whole, and its later version counts", async () => {
  const { devices, change, synchronise } = twoDevices();
  change(
    devices[0],
    inProject("1", () => ({ name: "قديم", ts: [task("1", { pr: 10 })] })),
  );
  await synchronise();
  change(
    devices[1],
    inProject("1", () => ({ name: "جديد", ts: [task("1", { pr: 90 })] })),
  );
  const { changeTimes } = devices[1].books;
  const coarse = changeTimes.filter(({ id }) => !id.startsWith("set:prj:1:"));
  const older = devices[0].books.changeTimes.filter(({ id }) => id.startsWith("set:prj:1:"));
  devices[1].books = { ...devices[1].books, changeTimes: [...coarse, ...older] };
  // Something else changed later on the other one.
  change(devices[0], () => ({ vat: 5 }));
  for (const settings of await synchronise())
    expect(settings.prj?.[0]).toMatchObject({ name: "جديد", ts: [{ pr: 90 }] });
});

test("a project that a restore brings back stays", async () => {
  const { devices, change, synchronise } = twoDevices();
  const [phone] = devices;
  const backup = backupText(phone.books);
  change(phone, ({ prj = [] }) => ({ prj: prj.slice(1) }));
  await synchronise();
  const plan = planRestore(backup, phone.books);
  if (plan.ok) phone.books = { ...phone.books, ...plan.changesOf(phone.books, phone.clock()) };
  for (const settings of await synchronise())
    expect(settings.prj?.map(({ id }) => id).sort()).toEqual(["1", "2"]);
});
