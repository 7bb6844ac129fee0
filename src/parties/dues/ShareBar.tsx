/** A bar filled to what is done of all. */
export const ShareBar = ({ done, all }: { done: number; all: number }) => (
  <span className="tx-split" aria-hidden="true">
    {done > 0 && <i className="tx-p1" style={{ flexGrow: done }} />}
    {done < all && <i className="tx-rest" style={{ flexGrow: all - done }} />}
  </span>
);
