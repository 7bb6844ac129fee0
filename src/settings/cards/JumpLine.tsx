const places = [
  { id: "set-company", label: "بيانات الشركة" },
  { id: "set-currencies", label: "العملات" },
  { id: "set-general", label: "خيارات عامة" },
  { id: "set-pos", label: "الكاشير" },
  { id: "set-protection", label: "الحماية" },
  { id: "set-control", label: "مركز التحكم" },
  { id: "set-language", label: "اللغة" },
  { id: "set-run", label: "خيارات التشغيل" },
  { id: "set-look", label: "المظهر" },
];

const showPlace = (id: string) =>
  document.getElementById(id)?.scrollIntoView({ behavior: "smooth", block: "start" });

/** The page is long: one touch to its parts. */
export const JumpLine = () => (
  <nav className="tx-chips" aria-label="أجزاء الإعدادات">
    {places.map(({ id, label }) => (
      <button key={id} type="button" className="tx-chip" onClick={() => showPlace(id)}>
        {label}
      </button>
    ))}
  </nav>
);
