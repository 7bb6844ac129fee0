/*
 * Lays out the settings behind five doors and keeps no state of its own: what is shown comes from
 * `p`, and a change goes to `set` as a whole new record built from `p`. A missing `bar` or `tl`
 * means the default order. A bottom bar of fewer than two sections is dropped from the record, so
 * the default shows again, while an empty list of home buttons is kept as a choice. The reset
 * button replaces the whole record, and as the defaults hold no `fnt`, `bar` or `tl`, those
 * choices go too.
 */
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { Door } from "../Door.tsx";
import { defaultAppearancePrefs, withoutChoice } from "./appearancePrefs.ts";
import { featureSwitches } from "./featureSwitches.ts";
import {
  bottomBarCatalogue,
  defaultBottomBar,
  defaultHomeButtons,
  homeButtonCatalogue,
} from "./homeTables.ts";
import { InstallGuide } from "./InstallGuide.tsx";
import { type AppearanceProps, LookCard } from "./LookCard.tsx";
import { OrderedPicker } from "./OrderedPicker.tsx";
import { lookCatalogue } from "./themeTables.ts";

/** Everything about the page's look, and which features it shows. */
export const AppearanceCenter = ({ p, set }: AppearanceProps) => (
  <>
    <Door icon="thm" tone="p" title="مركز التحكم بالمظهر" value={lookName(p)}>
      <LookCard p={p} set={set} />
    </Door>
    <Door icon="upd" tone="b" title="تثبيت البرنامج على جهازك">
      <InstallGuide />
    </Door>
    <Door icon="more" title="الشريط اللي تحت">
      <OrderedPicker
        title="الشريط اللي تحت"
        hint="اختار لحد 5 أقسام تظهر في الشريط السفلي ورتّبهم. زر «المزيد» دايمًا موجود وفيه كل الأقسام، فمفيش حاجة بتضيع."
        cat={bottomBarCatalogue.map(({ id, title }) => [id, title])}
        sel={p.bar?.length ? p.bar : defaultBottomBar}
        max={5}
        onChange={(bar = []) => set(bar.length >= 2 ? { ...p, bar } : withoutChoice(p, "bar"))}
      />
    </Door>
    <Door icon="dash" title="أزرار الصفحة الرئيسية">
      <OrderedPicker
        title="أزرار الصفحة الرئيسية"
        hint="اختار الأزرار السريعة اللي تظهر في الرئيسية ورتّبها. اللي مش مسموح لك بيه مش هيظهر."
        cat={homeButtonCatalogue.map(({ label, title = label }) => [label, title])}
        sel={p.tl ?? defaultHomeButtons}
        max={16}
        onChange={(tl) => set(tl ? { ...p, tl } : withoutChoice(p, "tl"))}
      />
    </Door>
    <Door icon="set" tone="o" title="تفعيل وإلغاء الميزات">
      <Group label="تفعيل وإلغاء الميزات" heading>
        <p>
          الميزة اللي تقفلها بتختفي من القوائم بس، وبياناتها كلها بتفضل محفوظة وترجع كاملة لما
          تفعّلها تاني.
        </p>
        <div>
          {featureSwitches.map(({ id, title, description }) => (
            <Switch
              key={id}
              label={title}
              hint={description}
              checked={p.off[id] !== true}
              onChange={(isOn) => set({ ...p, off: { ...p.off, [id]: !isOn } })}
            />
          ))}
        </div>
        <div className="tx-actions">
          <PlainButton variant="secondary" onClick={() => set(defaultAppearancePrefs)}>
            رجوع للإعدادات الأصلية
          </PlainButton>
        </div>
      </Group>
    </Door>
  </>
);

/**
 * Gives the door its short value. An empty look counts as "orig", the same rule by which
 * `LookCard` marks its pressed button, so the two agree. An id that the catalogue lacks gives
 * undefined, and the door then gets no value.
 */
const lookName = ({ look }: AppearanceProps["p"]) =>
  lookCatalogue.find(({ id }) => id === (look || "orig"))?.title;
