/*
 * Offers two ways into the synchronisation: the sign-in button, and a folded part where the
 * address of Google's error page can be pasted when the way back to the app fails. The fields are
 * controlled from outside, so the typed text lives with the owner of `inputs` and not here. Both
 * callbacks go without arguments, so the owner has to read the client data and the link from
 * `inputs` himself.
 */
import { Button } from "../../core/forms/Button.tsx";
import { TextField } from "../../kit/TextField.tsx";

/** What stands in the fields; it outlives a look at another section. */
export interface SyncInputs {
  cid: string;
  sec: string;
  link: string;
}

export interface SyncSignInProps {
  /** The build brings its own Google client: nothing to type. */
  hasBuiltInClient: boolean;
  inputs: SyncInputs;
  /**
   * Takes the whole set, not one field. That is why each `onChange` spreads `inputs` first:
   * without it, typing the secret would drop the client ID.
   */
  setInputs: (inputs: SyncInputs) => void;
  onSignIn: () => void;
  onLink: () => void;
  /** The address is being handed over. Google's page may stand open all the while. */
  isLinking: boolean;
}

/**
 * Two separate locks: `isBusy` holds the sign-in button, `isLinking` the link button. A pasted
 * address can therefore be handed over while a sign-in is still under way. A link of spaces alone
 * keeps its button disabled.
 */
export function SyncSignIn(props: SyncSignInProps & { isBusy: boolean }) {
  const { hasBuiltInClient, inputs, setInputs, onSignIn, onLink, isLinking, isBusy } = props;
  return (
    <>
      {!hasBuiltInClient && (
        <div className="tx-fields">
          <TextField
            label="Client ID"
            dir="ltr"
            value={inputs.cid}
            onChange={(cid) => setInputs({ ...inputs, cid })}
          />
          <TextField
            label="Client secret"
            type="password"
            autoComplete="off"
            dir="ltr"
            value={inputs.sec}
            onChange={(sec) => setInputs({ ...inputs, sec })}
          />
        </div>
      )}
      <Button disabled={isBusy} onClick={onSignIn}>
        تسجيل الدخول بجوجل وتفعيل المزامنة
      </Button>
      <div className="tx-folds">
        {" "}
        <details>
          <summary>{'جوجل رجّعني لصفحة فيها خطأ ("يتعذر الوصول")'}</summary>
          <div className="tx-stack">
            <p>
              ده طبيعي في بعض الموبايلات. اضغط الزر فوق، وافق في جوجل، ولما تظهر صفحة الخطأ انسخ
              الرابط كله من شريط العنوان فوق (فيه كلمة code=) وارجع هنا والصقه.
            </p>
            <TextField
              label="الرابط من شريط العنوان"
              dir="ltr"
              placeholder="http://127.0.0.1:53682/?code=..."
              value={inputs.link}
              onChange={(link) => setInputs({ ...inputs, link })}
            />
            <Button
              variant="secondary"
              disabled={isLinking || !inputs.link.trim()}
              onClick={onLink}
            >
              إكمال الدخول بالرابط
            </Button>
          </div>
        </details>
      </div>
    </>
  );
}
