import { signatureCaptions } from "./signatureCaptions.ts";

/** Two lines to sign on, at the foot of a printed statement or report. */
export function SignatureBlock() {
  return (
    <div className="ac-sign">
      {signatureCaptions.map((caption) => (
        <div key={caption}>{caption}</div>
      ))}
    </div>
  );
}
