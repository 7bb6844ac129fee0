import { PlainButton } from "../../kit/PlainButton.tsx";

interface SectionLinksProps<Id extends string> {
  links: readonly { id: Id; label: string }[];
  canOpen: (id: string) => boolean;
  go: (id: Id) => void;
}

/** Buttons to those of the sections that the user may open. */
export const SectionLinks = <Id extends string>({ links, canOpen, go }: SectionLinksProps<Id>) =>
  links
    .filter(({ id }) => canOpen(id))
    .map(({ id, label }) => (
      <PlainButton key={id} variant="secondary" onClick={() => go(id)}>
        {label}
      </PlainButton>
    ));
