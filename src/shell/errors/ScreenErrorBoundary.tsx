import { Component, type ReactNode } from "react";

import { clearSessionStore } from "../../core/storage/localStore.ts";
import { messageOf, recordLastError } from "./errorCapture.ts";

interface State {
  error: string;
}

/** Shows a way back instead of a screen that fails to draw. Made of plain elements: the controls may be what fails. */
export class ScreenErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { error: "" };

  static getDerivedStateFromError = (thrown: unknown): State => ({
    error: messageOf(thrown).slice(0, 300) || "error",
  });

  override componentDidCatch(thrown: unknown): void {
    const trace = thrown instanceof Error ? thrown.stack : undefined;
    recordLastError(`render: ${(trace ?? messageOf(thrown)).slice(0, 560)}`);
  }

  private restart = () => {
    clearSessionStore();
    this.setState({ error: "" });
  };

  override render(): ReactNode {
    const { error } = this.state;
    if (!error) return this.props.children;
    return (
      <main className="tx-main" dir="rtl" role="alert">
        <section className="tx-group">
          <h2>حصلت مشكلة في الشاشة دي</h2>
          <p>بياناتك سليمة ومتحفظة زي ما هي. دوس رجوع وكمّل شغل.</p>
          <small className="tx-soft" dir="ltr" style={{ overflowWrap: "anywhere" }}>
            {error}
          </small>
          <button type="button" className="tx-btn" onClick={this.restart}>
            رجوع
          </button>
        </section>
      </main>
    );
  }
}
