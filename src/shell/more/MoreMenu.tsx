import { useDeferredValue, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useLive } from "../../core/live.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { toggled } from "../../core/values/toggled.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { appearance } from "../../settings/appearance/appearance.ts";
import { logOut } from "../entry/logOut.ts";
import { goToSection, menuSearch } from "../navigation/navigation.ts";
import { tabBarEntries } from "../navigation/navRules.ts";
import { shortTitle } from "../navigation/navTables.ts";
import { useSections } from "../navigation/useSections.ts";
import { MenuSearchResults } from "./MenuSearchResults.tsx";
import { type MenuGroup, menuGroups, type MenuTile, otherTiles } from "./moreMenu.ts";

/** Everything the program can do, in groups, with a search over sections, parties and items. */
export function MoreMenu() {
  const sections = useSections();
  const { canOpen, list } = sections;
  const prefs = useLive(appearance);
  const { text } = useLive(menuSearch);
  const query = useDeferredValue(text.trim());
  const onBar = useMemo(
    () => tabBarEntries(prefs.bar, canOpen).map(({ id }) => id),
    [prefs.bar, canOpen],
  );
  const groups = menuGroups(list, onBar);
  // One or two tiles are no group: they stand together at the end.
  const isGroup = ({ tiles }: MenuGroup) => tiles.length > 2;
  const others = [
    ...groups.filter((group) => !isGroup(group)).flatMap(({ tiles }) => tiles),
    ...otherTiles(list, onBar),
  ];
  return (
    <>
      <WhoIsIn />
      <TextField
        label="ابحث في كل البرنامج"
        type="search"
        placeholder="مثال: أزرار الرئيسية، خزنة، نسخة، فودافون، تقرير"
        value={text}
        onChange={(next) => menuSearch.set({ text: next, showsAll: false })}
      />
      {text.trim() ? (
        <MenuSearchResults query={query} sections={sections} />
      ) : (
        <>
          {canOpen("dtk") && <DailyToolsTile />}
          <Favourites tiles={list.filter(({ id }) => !onBar.includes(id))} />
          {groups.filter(isGroup).map((group) => (
            <TileGroup key={group.title} {...group} />
          ))}
          {others.length > 0 && (
            <Group label="أخرى" heading>
              <ul className="tx-menu">
                {others.map((tile) => (
                  <StarredTile key={tile.id + tile.title} {...tile} />
                ))}
              </ul>
            </Group>
          )}
        </>
      )}
    </>
  );
}

function WhoIsIn() {
  const user = useLive(loggedInUser);
  if (!user) return null;
  return (
    <div className="tx-head">
      <p className="tx-head-text">
        داخل دلوقتي: <b data-nolang="1">{user.name}</b>{" "}
        {user.role === "admin" ? "(مدير)" : "(موظف)"}
      </p>
      <PlainButton variant="ghost" compact onClick={logOut}>
        تسجيل خروج
      </PlainButton>
    </div>
  );
}

const DailyToolsTile = () => (
  <button type="button" className="tx-notice" onClick={() => goToSection("dtk")}>
    <Glyph n="dtk" s={34} />
    <span>
      <b>مهامي اليومية</b>
      <small>أسعار، وظايف، محتوى، فريلانس، تصوير، رحلات، مراقبة</small>
    </span>
    <Glyph n="fwd" s={20} />
  </button>
);

function Favourites({ tiles }: { tiles: MenuTile[] }) {
  const { f: favourites } = useLive(stores.favourites);
  const starred = favourites.flatMap((id) => tiles.find((tile) => tile.id === id) ?? []);
  if (starred.length === 0) return null;
  return (
    <Group label="">
      <h2>
        المفضلة <small className="tx-soft">{starred.length}</small>
      </h2>
      <ul className="tx-menu">
        {starred.map(({ id, title }) => (
          <StarredTile key={id} id={id} title={shortTitle(title)} />
        ))}
      </ul>
    </Group>
  );
}

function TileGroup({ title, hint, tiles }: MenuGroup) {
  const { c: folded } = useLive(stores.favourites);
  const isOpen = !folded.includes(title);
  const toggle = () => stores.favourites.set((now) => ({ ...now, c: toggled(now.c, title) }));
  return (
    <Group label="">
      <h2>
        <button type="button" className="tx-fold" aria-expanded={isOpen} onClick={toggle}>
          {title}
          <small className="tx-soft">{tiles.length}</small>
          <span aria-hidden="true">{isOpen ? "⌄" : "‹"}</span>
        </button>
      </h2>
      {isOpen && (
        <>
          <p>{hint}</p>
          <ul className="tx-menu">
            {tiles.map((tile) => (
              <StarredTile key={tile.id + tile.title} {...tile} />
            ))}
          </ul>
        </>
      )}
    </Group>
  );
}

const TileButton = ({ id, title }: MenuTile) => (
  <button type="button" className="tx-menu-tile" onClick={() => goToSection(id)}>
    <NavIcon n={id} />
    {title}
  </button>
);

function StarredTile({ id, title }: MenuTile) {
  const isStarred = useLive(stores.favourites).f.includes(id);
  const toggle = (section: SectionId) =>
    stores.favourites.set((now) => ({ ...now, f: toggled(now.f, section) }));
  return (
    <li>
      <TileButton id={id} title={title} />
      <button
        type="button"
        className="tx-star"
        aria-pressed={isStarred}
        aria-label={isStarred ? "شيل من المفضلة" : "ضيف للمفضلة"}
        onClick={() => toggle(id)}
      >
        {isStarred ? "★" : "☆"}
      </button>
    </li>
  );
}
