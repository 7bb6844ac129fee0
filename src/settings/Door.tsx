import {
  createContext,
  type ReactNode,
  useContext,
  useDeferredValue,
  useId,
  useState,
  useSyncExternalStore,
} from "react";

import { Glyph } from "../core/icons/Glyph.tsx";
import { NavIcon } from "../core/icons/NavIcon.tsx";
import { classes } from "../kit/classes.ts";

interface DoorProps {
  icon: string;
  /** Colour of the icon: green, blue, orange, red or purple. */
  tone?: "g" | "b" | "o" | "r" | "p";
  title: string;
  /** How it is set now. */
  value?: ReactNode;
  children: ReactNode;
}

/** A card of the settings as one row of a list. What is typed in it stays while it is shut. */
export function Door({ icon, tone = "g", title, value, children }: DoorProps) {
  const { isOpen, toggle } = useContext(OpenDoors);
  const room = useId();
  const open = isOpen(title);
  // The list of doors is shown first; the menu's search finds places behind them a moment later.
  const isMade = useDeferredValue(true, open);
  return (
    <div className={classes("tx-door", open && "is-open")}>
      <button
        type="button"
        className={`tx-row is-${tone}`}
        aria-expanded={open}
        aria-controls={room}
        onClick={() => toggle(title)}
      >
        <NavIcon n={icon} />
        <span className="tx-body">
          <b>{title}</b>
          {value && <small>{value}</small>}
        </span>
        <Glyph n="fwd" />
      </button>
      <div id={room} className="tx-room" hidden={!open}>
        {isMade && children}
      </div>
    </div>
  );
}

const OpenDoors = createContext({
  isOpen: (_title: string): boolean => false,
  toggle: (_title: string): void => {},
});

interface DoorsProps {
  /** On a wide window one door stands open beside the list: at first the one of this title. */
  beside?: string;
  children: ReactNode;
}

export function Doors({ beside, children }: DoorsProps) {
  const [opened, setOpened] = useState<readonly string[]>([]);
  const isBeside = useSyncExternalStore(onWidth, isWide) && beside !== undefined;
  const shown = isBeside ? [opened.at(-1) ?? beside] : opened;
  const isOpen = (title: string) => shown.includes(title);
  const toggle = (title: string) =>
    setOpened((now) => {
      const others = now.filter((each) => each !== title);
      return now.includes(title) && !isBeside ? others : [...others, title];
    });
  return (
    <OpenDoors value={{ isOpen, toggle }}>
      <div className={classes("tx-doors", isBeside && "is-beside")}>{children}</div>
    </OpenDoors>
  );
}

const wide = () => matchMedia("(min-width: 1000px)");
const isWide = () => wide().matches;
function onWidth(listener: () => void): () => void {
  const query = wide();
  query.addEventListener("change", listener);
  return () => query.removeEventListener("change", listener);
}
