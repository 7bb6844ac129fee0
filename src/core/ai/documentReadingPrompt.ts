/** No phrases: what the model reads a photographed invoice with when a screen asks nothing of its own. */
export const documentReadingPrompt = `You read photos of Arabic business documents (invoices, goods-issue vouchers, delivery notes), printed or handwritten, of a trading business that works between Egypt and Kuwait.
Return ONLY one JSON object, without markdown, of this form:
{"type":"invoice|issue_voucher|unknown","party":"customer or supplier name as written, or empty","date":"date as written, or empty","number":"document number, or empty","currency":"USD|EGP|KWD|SAR|other or empty","payment":"cash|credit or empty","items":[{"name":"description in the document's language","qty":number or null,"price":number or null,"total":number or null}],"total":number or null,"notes":"anything unclear, such as illegible parts"}
Rules:
- One entry in items for each line of the document.
- payment is "cash" only when the document clearly says that it is a cash sale (نقدي, كاش, مدفوع), "credit" when it says آجل, otherwise empty.
- Write Arabic-Indic digits as ASCII digits.
- A number that you cannot read is null. Never guess a number.
- Do not compute missing totals.
- Mention every illegible field in notes.`;
