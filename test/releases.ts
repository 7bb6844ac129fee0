/** A maker's key pair for one test run, and the announcements that it signs. */
export async function releaseMaker() {
  const { privateKey, publicKey } = await crypto.subtle.generateKey(
    { name: "ECDSA", namedCurve: "P-256" },
    true,
    ["sign", "verify"],
  );
  const { kty, crv, x, y } = await crypto.subtle.exportKey("jwk", publicKey);
  const sign = async (text: string) => {
    const bytes = new TextEncoder().encode(text);
    const signature = await crypto.subtle.sign(
      { name: "ECDSA", hash: "SHA-256" },
      privateKey,
      bytes,
    );
    return { o: text, s: Buffer.from(signature).toString("base64url") };
  };
  const payload = { v: 1, id: "rel", a: "v", ver: "9.0.1", vc: 900, ts: 1000, n: "جديد" };
  return {
    /** As the build takes it. */
    key: JSON.stringify({ kty, crv, x, y }),
    announce: (fields: object = {}) => sign(JSON.stringify({ ...payload, ...fields })),
  };
}
