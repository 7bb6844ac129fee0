import { useState } from "react";
import { createRoot } from "react-dom/client";

import { BarcodeScanner } from "../src/core/scanner/BarcodeScanner.tsx";

/** The scanner alone: "?many" reads on like the cashier's, without it the first code is the only one. */
function ScannerPage() {
  const [codes, setCodes] = useState<string[]>([]);
  const [isOpen, setIsOpen] = useState(true);
  return (
    <>
      {isOpen && (
        <BarcodeScanner
          cont={location.search === "?many"}
          status={codes.at(-1) ?? ""}
          onCode={(code) => setCodes([...codes, code])}
          onClose={() => setIsOpen(false)}
        />
      )}
      <ol>
        {codes.map((code, index) => (
          <li key={index}>{code}</li>
        ))}
      </ol>
    </>
  );
}

createRoot(document.body.appendChild(document.createElement("div"))).render(<ScannerPage />);
