/** A text of several lines, by the AI or the owner himself. */
export const Answer = ({ text }: { text: string }) =>
  text && (
    <div className="tx-answer" data-nolang="1">
      {text}
    </div>
  );
