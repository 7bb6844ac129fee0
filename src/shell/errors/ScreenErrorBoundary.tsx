import { Component, type ReactNode } from "react";

import { clearSessionStore } from "../../core/storage/localStore.ts";
import { messageOf, recordLastError } from "./errorCapture.ts";

interface State {
  error: string;
}

interface ScreenErrorBoundaryProps {
  children: ReactNode;
  /** The menu around it still works. */
  hasMenu?: boolean;
  /** A sign in the frame: without it the rest goes on, and nothing needs to be said. */
  isSmall?: boolean;
}

/** Shows a way back instead of a screen that fails to draw. Made of plain elements: the controls may be what fails. */
export class ScreenErrorBoundary extends Component<ScreenErrorBoundaryProps, State> {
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
    if (this.props.isSmall) return null;
    const notice = (
      <section className="tx-group" role="alert">
        <h2>حصلت مشكلة في الشاشة دي</h2>
        <p>
          {this.props.hasMenu
            ? "بياناتك سليمة ومتحفظة زي ما هي. باقي الشاشات شغالة: كمّل من القائمة."
            : "بياناتك سليمة ومتحفظة زي ما هي. دوس رجوع وكمّل شغل."}
        </p>
        <small className="tx-soft" dir="ltr" style={{ overflowWrap: "anywhere" }}>
          {error}
        </small>
        <button type="button" className="tx-btn" onClick={this.restart}>
          {this.props.hasMenu ? "جرّب تاني" : "رجوع"}
        </button>
      </section>
    );
    return this.props.hasMenu ? (
      notice
    ) : (
      <main className="tx-main" dir="rtl">
        {notice}
      </main>
    );
  }
}
