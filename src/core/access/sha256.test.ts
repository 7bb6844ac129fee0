import { createHash } from "node:crypto";

import { expect, test } from "vitest";

import { sha256Hex } from "./sha256.ts";

test.each([
  ["", "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855"],
  ["abc", "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"],
  [
    "abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq",
    "248d6a61d20638b8e5c026930c3e6039a33ce45964ff2167f6ecedd419db06c1",
  ],
])("the published digest of %j", (text, digest) => expect(sha256Hex(text)).toBe(digest));

test("agrees with the platform at every length around a block, and for Arabic letters", () => {
  for (let length = 0; length < 200; length++) {
    const text = "عميل 123 abc ٤٥😀".repeat(20).slice(0, length);
    expect(sha256Hex(text)).toBe(createHash("sha256").update(text).digest("hex"));
  }
});
