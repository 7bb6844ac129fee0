import { lockSkipKey } from "../../core/access/users.ts";
import { Button } from "../../core/forms/Button.tsx";
import { reloadWhenStored } from "../../core/storage/flushAll.ts";
import { localStore } from "../../core/storage/localStore.ts";

/** While nobody has an account: the way to the first one, which is the admin's. */
export function TurnLockOn() {
  const turnOn = () => {
    localStore.del(lockSkipKey);
    reloadWhenStored();
  };
  return (
    <>
      <p>
        الحالة: <b>القفل متوقف</b> (أي حد يفتح الجهاز يشوف كل حاجة).
      </p>
      <Button onClick={turnOn}>تفعيل القفل وإنشاء حساب المدير</Button>
    </>
  );
}
