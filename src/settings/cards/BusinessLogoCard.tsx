/*
 * Lets the user put in a logo or return to the default one. A chosen file is read into a picture
 * and saved, and the card redraws from the live brandLogo instead of keeping a copy. Each result,
 * good or bad, is told through onMsg.
 */
import { brandLogo, saveBrandLogo } from "../../core/forms/brand.ts";
import { Button } from "../../core/forms/Button.tsx";
import { defaultLogo } from "../../core/icons/logos.ts";
import { readLogoImage } from "../../core/icons/pictures.ts";
import { useLive } from "../../core/live.ts";
import { good, type Tell } from "../../core/messages.ts";
import { FileButton } from "../../kit/FileButton.tsx";
import { Group } from "../../kit/Group.tsx";

/**
 * Told whenever saving returns false, on removal as well as on a new logo.
 */
const full = "مفيش مساحة كفاية";

/** The business's own logo, in an edition that was made for it. */
export function BusinessLogoCard({ onMsg }: { onMsg: Tell }) {
  // While this is empty, the default picture is drawn and the button for going back is hidden.
  const logo = useLive(brandLogo);
  const take = async ([file]: File[]) => {
    try {
      const picked = await readLogoImage(file!);
      onMsg(saveBrandLogo(picked) ? good("تم تركيب اللوجو وحفظه") : full);
    } catch (error) {
      // Only the message "big" has its own sentence; any other failure is told as an unreadable
      // picture.
      const isTooBig = error instanceof Error && error.message === "big";
      onMsg(isTooBig ? "الصورة كبيرة قوي، جرّب صورة أصغر" : "تعذر قراءة الصورة، جرّب PNG أو JPG");
    }
  };
  return (
    <Group label="لوجو النشاط" heading>
      <p>
        اللوجو بيظهر في شاشة الدخول والهيدر وكل المطبوعات، وبيتحفظ فورًا وبيدخل في النسخة الاحتياطية.
        تقدر تغيّره في أي وقت.
      </p>
      <img className="tx-own-logo" src={logo || defaultLogo} alt="" />
      <div className="tx-actions">
        <FileButton
          accept="image/png,image/jpeg,image/*"
          aria-label="رفع لوجو"
          onFiles={(files) => void take(files)}
        >
          رفع لوجو جديد (PNG أو JPG)
        </FileButton>
        {logo && (
          <Button
            variant="ghost"
            onClick={() => onMsg(saveBrandLogo("") ? good("رجع اللوجو الافتراضي") : full)}
          >
            رجوع للوجو الافتراضي
          </Button>
        )}
      </div>
    </Group>
  );
}
