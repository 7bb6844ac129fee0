import { PlainButton } from "../../kit/PlainButton.tsx";

interface CancelQuestionProps {
  question: string;
  onYes: () => boolean;
  onClose: () => void;
}

export const CancelQuestion = ({ question, onYes, onClose }: CancelQuestionProps) => (
  <div className="tx-stack" role="alert">
    <b>{question}</b>
    <div className="tx-actions">
      <PlainButton
        variant="danger"
        onClick={() => {
          if (onYes()) onClose();
        }}
      >
        أيوه ألغيها
      </PlainButton>
      <PlainButton variant="secondary" onClick={onClose}>
        لا
      </PlainButton>
    </div>
  </div>
);
