import { openSite } from "../../core/host/contactLinks.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";

interface SiteButtonProps {
  /** As typed. Only a whole web address can be opened. */
  address: string;
  children: string;
}

export const SiteButton = ({ address, children }: SiteButtonProps) =>
  /^\s*https?:\/\//i.test(address) && (
    <PlainButton variant="secondary" compact onClick={() => openSite(address)}>
      {children}
    </PlainButton>
  );
