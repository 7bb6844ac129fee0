import type { ReactNode } from "react";

import { Glyph } from "../core/icons/Glyph.tsx";
import { BarcodeScanner } from "../core/scanner/BarcodeScanner.tsx";
import { PlainButton } from "../kit/PlainButton.tsx";
import { TextField } from "../kit/TextField.tsx";

interface BarcodeFieldProps {
  label: ReactNode;
  placeholder?: string;
  value: string;
  onChange: (code: string) => void;
  /** Another item carries this code. */
  isTaken: boolean;
  /** The camera reads for this field. */
  isScanning: boolean;
  onScan: (isOpen: boolean) => void;
}

export const barcodeTakenText = "الباركود ده مستخدم في صنف تاني.";

/** A barcode, typed or read by the camera. */
export function BarcodeField(props: BarcodeFieldProps) {
  const { label, placeholder, value, onChange, isTaken, isScanning, onScan } = props;
  const take = (code: string) => {
    onChange(code);
    onScan(false);
  };
  return (
    <div className="tx-name">
      <TextField
        label={label}
        placeholder={placeholder}
        inputMode="numeric"
        value={value}
        onChange={onChange}
        error={isTaken && barcodeTakenText}
      />
      <PlainButton
        variant="secondary"
        aria-expanded={isScanning}
        onClick={() => onScan(!isScanning)}
      >
        <Glyph n="scan" /> مسح الباركود بالكاميرا
      </PlainButton>
      {isScanning && <BarcodeScanner onCode={take} onClose={() => onScan(false)} />}
    </div>
  );
}
