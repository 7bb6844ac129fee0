/** What a tool does and what it never does: one line on a phone until it is touched. */
export const ToolNotice = ({ children }: { children: string }) => (
  <details className="tx-about">
    <summary>{children}</summary>
  </details>
);
