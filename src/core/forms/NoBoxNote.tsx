/** Stands where money comes in or goes out and no cash box learns of it: else the boxes seem to lose it. */
export const NoBoxNote = () => (
  <small className="tx-is-wait">الفلوس دي مش هتتسجل في أي خزينة.</small>
);
