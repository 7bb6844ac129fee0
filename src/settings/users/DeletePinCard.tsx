/*
 * Draws a form that sets, changes or removes the deletion PIN. Typed text is held in one state
 * object, and the buttons stay disabled until it has the right form. Both saving and switching off
 * then go through the same step, which checks the proof, makes the change and clears the form.
 * Whether a PIN exists is not kept in state but asked at every drawing, so the redraw after a
 * change shows the new situation.
 */
import { useState } from "react";

import {
  checkDeletePin,
  loadDeletePin,
  removeDeletePin,
  saveDeletePin,
} from "../../core/access/deletePin.ts";
import { isSecret } from "../../core/access/secrets.ts";
import { loadUsers } from "../../core/access/users.ts";
import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { Callout } from "../../kit/Callout.tsx";

const empty = { current: "", pin: "", repeat: "", adminPassword: "" };

/**
 * The password of any admin will do, not just that of the one signed in.
 */
const isAdminPassword = (password: string) =>
  loadUsers().some((user) => user.role === "admin" && isSecret(password, user));

/** Sets, changes and switches off the PIN that every deletion on this device asks for. */
export function DeletePinCard() {
  const [fields, setFields] = useState(empty);
  const [isForgotten, setForgotten] = useState(false);
  const [message, setMessage] = useState({ text: "", isError: false });
  const isSet = loadDeletePin() !== null;
  const { current, pin, repeat, adminPassword } = fields;

  // Only the digits 0-9 pass, four to eight of them: "1234 " matches "1234" because both are
  // trimmed, while "123" and "١٢٣٤" are refused.
  const isValid = /^[0-9]{4,8}$/.test(pin.trim()) && pin.trim() === repeat.trim();
  // Says only that something was typed, which is enough to enable the buttons. Whether it is right
  // is decided on pressing. The admin's password is not trimmed, as spaces may belong to it.
  const isProven = isForgotten ? adminPassword !== "" : current.trim() !== "";
  // Without an admin there is no password that could replace the PIN, so that way isn't offered.
  const canForget = isSet && loadUsers().some(({ role }) => role === "admin");

  // Called as a function, not used as a component: a component defined in here would be new at
  // each drawing, and the input would lose its focus after every letter.
  const field = (name: keyof typeof empty, label: string) => (
    <LabeledInput
      label={label}
      type="password"
      auto="new-password"
      value={fields[name]}
      onChange={(text) => setFields({ ...fields, [name]: text })}
    />
  );
  /** Runs the change for whoever knows the PIN or an admin's password. */
  const changePin = (change: () => void, done: string) => {
    // The first PIN needs no proof, since there is nothing yet to prove.
    if (isSet) {
      const isRight = isForgotten ? isAdminPassword(adminPassword) : checkDeletePin(current.trim());
      const text = isForgotten ? "كلمة سر المدير غلط." : "الرقم الحالي غلط.";
      // Leaves before the change and keeps the typed text, so one wrong field can be corrected
      // alone.
      if (!isRight) return setMessage({ text, isError: true });
    }
    // Comes before the message, so that success isn't announced if the change throws.
    change();
    setFields(empty);
    setForgotten(false);
    setMessage({ text: done, isError: false });
  };
  // The text is chosen before the change runs, so isSet still tells a first PIN from a replaced
  // one.
  const save = () =>
    changePin(
      () => saveDeletePin(pin.trim()),
      isSet ? "اتغيّر الرقم السري." : "اتفعّل الرقم السري. من دلوقتي أي حذف أو مسح بيطلبه.",
    );
  const switchOff = () => changePin(removeDeletePin, "اتوقف الرقم السري للحذف.");

  return (
    <Section label="رقم سري للحذف والمسح" heading>
      <p>
        الحالة: <b>{isSet ? "شغال" : "متوقف"}</b>
      </p>
      <p>
        لما يتفعّل، أي حذف (عميل، فاتورة، صنف، حركة...) أو مسح بيانات البرنامج بيطلب الرقم السري.
        اكتبه هنا في البرنامج بس، ومتبعتوش لحد في أي شات. الرقم بيتحفظ مشفّر على الجهاز ده ومش في
        النسخ الاحتياطية.
      </p>
      <p>
        مهم: الرقم بيحمي الحذف جوه البرنامج. مفيش برنامج يقدر يمنع حد من شيل البرنامج نفسه من
        إعدادات ويندوز أو الموبايل. علشان كده بياناتك بتتحفظ في نسخ احتياطية تلقائية برّه البرنامج
        (على الكمبيوتر: مجلد Documents\Tabrixo-Backups ونسخة تانية مخفية)، وتقدر ترجّعها لو اتشال.
      </p>
      {isSet &&
        (isForgotten ? field("adminPassword", "كلمة سر المدير") : field("current", "الرقم الحالي"))}
      {field("pin", isSet ? "رقم جديد (4 إلى 8 أرقام)" : "اختار رقم سري (4 إلى 8 أرقام)")}
      {field("repeat", "أكّد الرقم")}
      {pin && repeat && !isValid && (
        <Callout tone="bad" title="الرقم لازم يكون 4 إلى 8 أرقام ومتطابق في الخانتين." />
      )}
      <div className="tx-actions">
        <Button disabled={!isValid || (isSet && !isProven)} onClick={save}>
          {isSet ? "تغيير الرقم" : "تفعيل الرقم السري"}
        </Button>
        {isSet && (
          <Button variant="secondary" disabled={!isProven} onClick={switchOff}>
            إيقاف الرقم السري
          </Button>
        )}
      </div>
      {canForget && (
        <Button
          variant="ghost"
          onClick={() => {
            setForgotten(!isForgotten);
            // The old message was about the other kind of proof and would mislead beside this one.
            setMessage({ text: "", isError: false });
          }}
        >
          {isForgotten ? "رجوع للرقم الحالي" : "نسيت الرقم (بكلمة سر المدير)"}
        </Button>
      )}
      {message.text && (
        <Callout tone={message.isError ? "bad" : "good"} alert title={message.text} />
      )}
    </Section>
  );
}
