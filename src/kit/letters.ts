/** A letter ends a number unseen: "1O0" reads as 1. */
export const hasLetters = (text: string) => /\p{L}/u.test(text);

export const lettersText = "اكتب أرقام بس، من غير حروف.";
