import { type ClockTime, dialPoint } from "./clockTexts.ts";

const path = (degrees: number, from: number, to: number) =>
  `M${dialPoint(degrees, from).join(" ")}L${dialPoint(degrees, to).join(" ")}`;

const ticks = Array.from({ length: 12 }, (_, hour) =>
  path(hour * 30, 43, hour % 3 === 0 ? 37 : 40),
).join("");

interface ClockDialProps extends ClockTime {
  hasNumerals: boolean;
  hasSeconds: boolean;
}

export const ClockDial = ({ hour, minute, second, hasNumerals, hasSeconds }: ClockDialProps) => (
  <svg className="tx-dial" viewBox="0 0 100 100" aria-hidden="true">
    <circle className="tx-dial-face" cx="50" cy="50" r="47" />
    <path className="tx-dial-ticks" d={ticks} />
    {hasNumerals &&
      [12, 3, 6, 9].map((numeral) => {
        const [x, y] = dialPoint((numeral % 12) * 30, 30);
        return (
          <text key={numeral} x={x} y={y + 3}>
            {numeral}
          </text>
        );
      })}
    <path strokeWidth="4" d={path(((hour % 12) + minute / 60) * 30, 0, 24)} />
    <path strokeWidth="2.8" d={path((minute + second / 60) * 6, 0, 35)} />
    {hasSeconds && <path className="is-second" d={path(second * 6, 0, 39)} />}
    <circle className="is-second" cx="50" cy="50" r="2.6" />
  </svg>
);

const circumference = 276.5;

interface ClockRingProps {
  second: number;
  time: string;
  half: string;
}

/** The seconds as an arc around the time. */
export const ClockRing = ({ second, time, half }: ClockRingProps) => (
  <svg className="tx-ring" viewBox="0 0 100 100" aria-hidden="true">
    <circle cx="50" cy="50" r="44" />
    <circle
      className="tx-ring-arc"
      cx="50"
      cy="50"
      r="44"
      transform="rotate(-90 50 50)"
      strokeDasharray={`${(second / 60) * circumference} ${circumference}`}
    />
    <text x="50" y={half ? 54 : 58}>
      {time}
    </text>
    {half && (
      <text className="tx-ring-half" x="50" y="71">
        {half}
      </text>
    )}
  </svg>
);
