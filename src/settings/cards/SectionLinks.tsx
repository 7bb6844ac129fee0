import { Button } from "../../kit/Button.tsx";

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
      <Button key={id} variant="secondary" onClick={() => go(id)}>
        {label}
      </Button>
    ));
