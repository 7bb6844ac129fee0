const stages = ["اختيار الملفات", "قراءة", "معاينة", "حفظ", "تأكيد"];

/** Where the user stands, counted from 1; on a phone only the present step is named. */
export const Stages = ({ at }: { at: number }) => (
  <ol className="tx-stages">
    {stages.map((name, index) => (
      <li
        key={name}
        className={index + 1 < at ? "is-done" : undefined}
        aria-current={index + 1 === at ? "step" : undefined}
      >
        <i>{index + 1}</i>
        <span>{name}</span>
      </li>
    ))}
  </ol>
);
