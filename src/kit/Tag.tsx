import type { ReactNode } from "react";

interface TagProps {
  tone?: "in" | "out" | "wait" | "info" | undefined;
  children: ReactNode;
}

export function Tag({ tone, children }: TagProps) {
  return <span className={tone ? `tx-tag is-${tone}` : "tx-tag"}>{children}</span>;
}
