/*
 * Browser tests mount the key entry and the rewrite bar in a real page and click through them, and
 * turn canvas pictures into the JPEG that is sent. Each test renders into a fresh root, while
 * spies take the place of the clipboard and the network where a test needs them. The checks look
 * at what the user sees and at what the callbacks received.
 */
import { useState } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { AiRewriteBar } from "./AiRewriteBar.tsx";
import { GeminiKeyEntry } from "./GeminiKeyEntry.tsx";
import type { GeminiKey } from "./geminiRequest.ts";
import { imageToJpegBase64 } from "./imageToJpegBase64.ts";

let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  root = createRoot(document.body.appendChild(document.createElement("div")));
});
// Unmounting comes first, while React's container is still in the page. Restoring the spies
// matters to the photo tests, which need the real `fetch` for a data address.
afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
  vi.restoreAllMocks();
});

/**
 * Exactly 20 characters, the shortest that passes, with a dash, a dot and an underscore among
 * them; `slice(1)` below makes it 19 and so refused.
 */
const validKey = "AIza-0123456789._abc";
const refusal = /مش شكل مفتاح صحيح/;

// A row without `saved` expects a refusal. The last key has 26 characters, so its spaces alone
// rule it out.
test.each([
  { typed: ` ${validKey}\n`, saved: validKey, message: /^✓ تم حفظ المفتاح/ },
  { typed: validKey.slice(1), message: refusal },
  { typed: "AIza 0123456789 0123456789", message: refusal },
])("the key $typed is taken or refused", async ({ typed, saved, message }) => {
  const setGem = vi.fn<(key: GeminiKey) => void>();
  const onDone = vi.fn<() => void>();
  vi.spyOn(navigator.clipboard, "readText").mockResolvedValue(typed);
  root.render(<GeminiKeyEntry setGem={setGem} onDone={onDone} />);
  await page.getByText("لصق المفتاح من الحافظة وحفظ").click();
  await expect.element(page.getByRole("status")).toHaveTextContent(message);
  // Comparing the whole list of calls shows that the key arrived once and trimmed, or not at all.
  expect(setGem.mock.calls).toEqual(saved ? [[{ k: saved, m: "" }]] : []);
  expect(onDone).toHaveBeenCalledTimes(saved ? 1 : 0);
});

test("a closed or empty clipboard leaves the field, which is emptied once its key is kept", async () => {
  const setGem = vi.fn<(key: GeminiKey) => void>();
  const clipboard = vi
    .spyOn(navigator.clipboard, "readText")
    .mockRejectedValue(new Error("denied"));
  root.render(<GeminiKeyEntry setGem={setGem} />);
  const paste = page.getByText("لصق المفتاح من الحافظة وحفظ");
  await paste.click();
  await expect.element(page.getByRole("status")).toHaveTextContent(/^الجهاز منعني/);
  // The same spy now resolves, with blank text, which has to count as an empty clipboard.
  clipboard.mockResolvedValue(" \n");
  await paste.click();
  await expect.element(page.getByRole("status")).toHaveTextContent(/^الحافظة فاضية/);

  // Without `exact` the locator would also match the success message, which contains these words.
  const save = page.getByText("حفظ المفتاح", { exact: true });
  // Still disabled, so neither failed paste has put anything into the field.
  await expect.element(save).toBeDisabled();
  const field = page.getByLabelText("أو الصق المفتاح هنا");
  await field.fill(validKey);
  await save.click();
  await expect.element(field).toHaveValue("");
  expect(setGem).toHaveBeenCalledWith({ k: validKey, m: "" });
});

/**
 * Plays the screen around the bar: it owns the message and the consent, so a rewritten text lands
 * in the textarea. `answers` is the consent to begin with.
 */
function MessageBox({ answers }: { answers: boolean }) {
  const [text, setText] = useState("عليك 1,250 ج");
  const [ok, setOk] = useState(answers);
  return (
    <>
      <textarea value={text} onChange={(event) => setText(event.target.value)} />
      <AiRewriteBar ai={{ gem: { k: validKey, m: "" }, ok, setOk }} text={text} onText={setText} />
    </>
  );
}

/**
 * The answer is encoded twice, since the model's JSON travels as a string inside the service's
 * JSON. A Response body can be read only once, so one reply serves one request.
 */
const reply = (answer: unknown) =>
  new Response(
    JSON.stringify({ candidates: [{ content: { parts: [{ text: JSON.stringify(answer) }] } }] }),
  );

test("nothing is sent before the user agrees; then the message is rewritten", async () => {
  const service = vi
    .spyOn(globalThis, "fetch")
    .mockResolvedValue(reply({ text: " من فضلك: 1,250 ج " }));
  root.render(<MessageBox answers={false} />);
  await expect.element(page.getByText("اختصار")).not.toBeInTheDocument();
  await page.getByText("موافق، فعّل الذكاء الاصطناعي").click();
  await page.getByText("صياغة عربي").click();
  await expect.element(page.getByRole("textbox")).toHaveValue("من فضلك: 1,250 ج");
  expect(service).toHaveBeenCalledOnce();
});

// In the second row the answer itself is null, so even looking for its `text` needs a check first.
test.each([
  { title: "no text", answer: { text: " " }, error: "مفيش رد مفهوم." },
  { title: "nothing", answer: null, error: "مفيش رد مفهوم." },
])("an answer with $title leaves the message", async ({ title, answer, error }) => {
  vi.spyOn(globalThis, "fetch").mockResolvedValue(reply(answer));
  root.render(<MessageBox answers />);
  // The title doubles as the message, which lets the last line see that it was left alone.
  await page.getByRole("textbox").fill(title);
  await page.getByText("English").click();
  await expect.element(page.getByRole("alert")).toHaveTextContent(error);
  await expect.element(page.getByRole("textbox")).toHaveValue(title);
});

test("what the user types while the answer is on its way stays", async () => {
  // A promise runs its executor at once, so `answer` holds the resolver before the bar is clicked.
  let answer = (_response: Response) => {};
  vi.spyOn(globalThis, "fetch").mockReturnValue(new Promise((resolve) => (answer = resolve)));
  root.render(<MessageBox answers />);
  await page.getByText("اختصار").click();
  // The disabled button shows that the request is under way, which puts the edit below before the
  // answer.
  await expect.element(page.getByText("English")).toBeDisabled();
  await page.getByRole("textbox").fill("عليك 1,250 ج قبل الجمعة");
  answer(reply({ text: "عليك فلوس" }));
  // Waits until the answer has been dealt with; checked earlier, the unchanged text would prove
  // nothing.
  await expect.element(page.getByText("English")).toBeEnabled();
  await expect.element(page.getByRole("textbox")).toHaveValue("عليك 1,250 ج قبل الجمعة");
});

// The longer side is limited to 1800: 4000 × 3000 shrinks by 0.45 to 1800 × 1350, while a smaller
// photo is not enlarged.
test.each([
  { width: 4000, height: 3000, size: [1800, 1350] },
  { width: 1000, height: 800, size: [1000, 800] },
])("a photo of $width × $height is sent at $size", async ({ width, height, size }) => {
  const canvas = Object.assign(document.createElement("canvas"), { width, height });
  const photo = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
  const { url, b64 } = await imageToJpegBase64(photo!);
  URL.revokeObjectURL(url);
  // Decoding the Base64 again measures the picture that is really sent, not the size that was
  // asked for.
  const sent = await createImageBitmap(await (await fetch(`data:image/jpeg;base64,${b64}`)).blob());
  expect([sent.width, sent.height]).toEqual(size);
});

// The failure comes before an object address is made, so the caller has none to release.
test("a file that is no image is refused", async () => {
  await expect(imageToJpegBase64(new Blob(["text"]))).rejects.toThrow("img");
});
