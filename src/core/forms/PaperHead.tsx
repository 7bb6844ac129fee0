import { langPrefs } from "../language/language.ts";
import { BrandHeader } from "./BrandHeader.tsx";
import { companyDetails, companyHeader } from "./company.ts";
import { WholeNumbers } from "./WholeNumbers.tsx";

/** Whose paper it is: the shop's own name largest, then how to reach it; the program's name small above. */
export function PaperHead({ language = langPrefs.app }) {
  const { name } = companyHeader;
  const details = companyDetails(language);
  return (
    <div className="tx-paper-head" data-nolang="1">
      <BrandHeader language={language} />
      {name && (
        <b>
          <bdi>{name}</bdi>
        </b>
      )}
      {details.length > 0 && (
        <small>
          {details.map((part, place) => (
            <span key={place}>
              {place > 0 && <i> — </i>}
              {/* An Arabic address keeps its order on an English paper. */}
              <bdi>
                <WholeNumbers text={part} />
              </bdi>
            </span>
          ))}
        </small>
      )}
    </div>
  );
}
