/*
 * Shows past work as cards with a name and a link or description, and lists rows of other kinds to
 * be read and deleted. Both sorts live in the one list tools.fl and are told apart by k alone. The
 * form adds works; older rows have no form here and can only leave the list. Changes to either
 * sort go through change, so the other rows of the list stay in place.
 */
import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { PortfolioRow } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Answer } from "./Answer.tsx";
import { newWork } from "./jobs.ts";
import { SiteButton } from "./SiteButton.tsx";
import { ToolForm } from "./ToolForm.tsx";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** Past work to show, and rows that an earlier version left here. */
export function PortfolioTab({ tools, change, setError }: ToolProps) {
  // The second field takes a link or plain words. A card uses it twice, as the text and as the
  // address for its button.
  const [form, set] = useForm({ a: "", b: "" });
  // This test and its opposite below put each row into exactly one of the two lists, in the order
  // of fl. A row of an unknown kind therefore still shows up, among the older ones.
  const works = tools.fl.filter(({ k }) => k === "f");
  const older = tools.fl.filter(({ k }) => k !== "f");
  // Only the name is required. A new work goes to the front of fl and so is the first card, even
  // when older rows lie between the works.
  const add = () => {
    if (!form.a.trim()) return setError("اكتب اسم العمل.");
    setError("");
    const work = newWork(form, newId("fl"));
    change(({ fl }) => ({ fl: [work, ...fl] }));
    set({ a: "", b: "" });
  };
  // Serves both lists, since their ids belong to the same fl. Only the wording of the question
  // differs.
  const remove = (id: string, question: string) => {
    if (confirmQuestion(question)) change(({ fl }) => ({ fl: without(fl, id) }));
  };
  return (
    <>
      <ToolNotice>
        معرض بسيط لأعمالك السابقة (الاسم ورابط أو وصف). عروض الأسعار والفواتير والمدفوعات مكانها الوحيد
        في «فواتير وسندات» و«مواعيد التحصيل»، ومواعيد التسليم في «المشاريع». مفيش رفع أو نشر للمعرض
        من البرنامج.
      </ToolNotice>
      {older.length > 0 && (
        <Callout title="بيانات قديمة اتسجّلت هنا في نسخة 2.17.122">
          العروض والفواتير بقت في «فواتير وسندات»، فالسطور دي محفوظة للقراءة بس عشان ما تضيعش.
          انقلها هناك وبعدين احذفها من هنا.
          <ul>
            {older.map((row) => (
              <OldRow key={row.id} row={row} onDelete={() => remove(row.id, "تحذف السطر ده؟")} />
            ))}
          </ul>
        </Callout>
      )}
      <ToolForm label="عمل جديد في المعرض" isFirst={works.length === 0}>
        <TextField label="اسم العمل" value={form.a} onChange={(a) => set({ a })} />
        <TextField label="رابط أو وصف" value={form.b} onChange={(b) => set({ b })} />
        <PlainButton wide onClick={add}>
          ضيف
        </PlainButton>
      </ToolForm>
      {works.length === 0 && <Empty title="لسه مفيش أعمال." />}
      <div className="tx-tool-cards">
        {works.map(({ id, a, b }) => (
          <Group key={id} label={<bdi data-nolang="1">{a}</bdi>} heading>
            <Answer text={b} />
            <div className="tx-actions">
              <SiteButton address={b}>افتح العمل</SiteButton>
              <Button variant="ghost" compact onClick={() => remove(id, "تحذف العمل ده؟")}>
                حذف
              </Button>
            </div>
          </Group>
        ))}
      </div>
    </>
  );
}

/**
 * Kind "p" is shown as a quotation and any other as an invoice. An amount of 0 and an empty date
 * or state are left out with their separators: a "p" row with an amount of 500 and neither date
 * nor state shows the kind, its text and the 500. The button calls onDelete, and the question is
 * asked there.
 */
const OldRow = ({ row, onDelete }: { row: PortfolioRow; onDelete: () => void }) => (
  <li className="tx-between">
    <span>
      <b data-nolang="1">{row.a}</b>
      <small className="tx-each">
        {row.k === "p" ? "عرض سعر" : "فاتورة"}
        {" · "}
        <bdi data-nolang="1">{row.b}</bdi>
        {row.amt !== 0 && ` · ${formatMoney(row.amt)}`}
        {row.d && ` · ${isoToDmy(row.d)}`}
        {row.st && (
          <>
            {" · "}
            <bdi data-nolang="1">{row.st}</bdi>
          </>
        )}
      </small>
    </span>
    <Button variant="ghost" className="tx-x" needs="delete" aria-label="حذف" onClick={onDelete}>
      <Glyph n="x" s={20} />
    </Button>
  </li>
);
