import { booksElsewhereText, tryBooksAgain, useBooksElsewhere } from "../core/storage/pageLock.ts";
import { AppShell } from "./AppShell.tsx";
import { LockGate } from "./entry/LockGate.tsx";
import { ScreenErrorBoundary } from "./errors/ScreenErrorBoundary.tsx";

export function AppRoot() {
  if (useBooksElsewhere()) return <BooksElsewhere />;
  return (
    <LockGate>
      <ScreenErrorBoundary>
        <AppShell />
      </ScreenErrorBoundary>
    </LockGate>
  );
}

const BooksElsewhere = () => (
  <main className="tx-main">
    <section className="tx-group" role="alert">
      <p>{booksElsewhereText}</p>
      <button type="button" className="tx-btn" onClick={tryBooksAgain}>
        جرّب تاني
      </button>
    </section>
  </main>
);
