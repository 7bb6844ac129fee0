/** A seal over a text: "sha256:…", or "fnv:…" where the platform has no digest. Never fails. */
export async function payloadDigest(text: string): Promise<string> {
  try {
    const digest = await crypto.subtle.digest("SHA-256", new TextEncoder().encode(text));
    const hex = Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, "0"));
    return `sha256:${hex.join("")}`;
  } catch {
    return plainDigest(text);
  }
}

/** The published 53-bit hash cyrb53; "fnv" is only the name that files give it. */
export function plainDigest(text: string): string {
  let one = 0xdeadbeef;
  let two = 0x41c6ce57;
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i);
    one = Math.imul(one ^ unit, 0x9e3779b1);
    two = Math.imul(two ^ unit, 0x5f356495);
  }
  one = Math.imul(one ^ (one >>> 16), 0x85ebca6b) ^ Math.imul(two ^ (two >>> 13), 0xc2b2ae35);
  two = Math.imul(two ^ (two >>> 16), 0x85ebca6b) ^ Math.imul(one ^ (one >>> 13), 0xc2b2ae35);
  return `fnv:${((two & 0x1fffff) * 2 ** 32 + (one >>> 0)).toString(16)}`;
}
