import { ClockDial, ClockRing } from "./ClockDial.tsx";
import type { ClockSettings } from "./clockSettings.ts";
import { clockDate, clockTexts, clockTime, hijriDate, zoneName } from "./clockTexts.ts";
import { useShownTime } from "./useShownTime.ts";

/** The one piece that every second draws again. */
export function ClockFace({ clock }: { clock: ClockSettings }) {
  const { st, sec, hj, off } = clock;
  const showsSeconds = sec || st === "night";
  const shown = useShownTime(off, showsSeconds ? 1000 : 60_000);
  const time = clockTime(shown, clock);
  const texts = clockTexts(time, clock);
  const hijri = hj && hijriDate(shown, clock);
  const date = <b>{clockDate(shown, clock)}</b>;
  const digits = (
    <span className="tx-clock-time">
      <span>{texts.time}</span>
      {texts.seconds && <small>{texts.seconds}</small>}
      {texts.half && <small>{texts.half}</small>}
    </span>
  );

  if (st === "digital" || st === "minimal")
    return (
      <span className="tx-clock-words">
        {digits}
        {date}
        {hijri && <small>{hijri}</small>}
      </span>
    );
  if (st === "night")
    return (
      <>
        <ClockRing second={time.second} time={texts.time} half={texts.half} />
        <span className="tx-clock-words">
          {date}
          {hijri && <small>{hijri}</small>}
          <small>
            <ZoneLine clock={clock} />
          </small>
        </span>
      </>
    );
  return (
    <>
      <ClockDial {...time} hasNumerals={st === "gold"} hasSeconds={sec} />
      <span className="tx-clock-words">
        {digits}
        {date}
        <small>
          {hijri && `${hijri} · `}
          <ZoneLine clock={clock} />
        </small>
      </span>
    </>
  );
}

const ZoneLine = ({ clock }: { clock: ClockSettings }) => (
  <>
    {clock.tz === "dev" ? (
      <span>بتوقيت الجهاز</span>
    ) : (
      <>
        <span>بتوقيت</span> <span>{zoneName(clock)}</span>
      </>
    )}
    {clock.off !== 0 && <span> (ضبط يدوي)</span>}
  </>
);
