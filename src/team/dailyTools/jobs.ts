import type { JobApplication, PortfolioRow } from "../../core/records/dailyTools.ts";
import type { Question } from "./useAskForText.ts";

export const jobStatuses = ["جديدة", "جهّزت الطلب", "قدّمت", "مقابلة", "اترفضت", "اتقبلت"];

export type JobForm = Pick<JobApplication, "t" | "co" | "link">;

export const newJob = ({ t, co, link }: JobForm, id: string, today: string): JobApplication => ({
  id,
  t: t.trim(),
  co: co.trim(),
  link: link.trim(),
  st: jobStatuses[0]!,
  fit: "",
  letter: "",
  d: today,
});

export const newWork = ({ a, b }: Pick<PortfolioRow, "a" | "b">, id: string): PortfolioRow => ({
  id,
  k: "f",
  a: a.trim(),
  b: b.trim(),
  amt: 0,
  d: "",
  st: "",
});

const cvLength = 3500;
const shortCvLength = 2000;
const advertLength = 4000;

type Job = Pick<JobApplication, "t" | "co">;
const jobLine = (job: Job | undefined) => `JOB: ${job ? `${job.t} at ${job.co}` : "general job"}`;
const cvText = (cv: string, length = cvLength) => `CV:\n${cv.slice(0, length)}`;
const cvAndJob = (cv: string, job: Job) => `${cvText(cv)}\n\n${jobLine(job)}`;

export const fitQuestion = (cv: string, job: Job): Question => [
  "In 3 short lines of Egyptian Arabic, say how well the CV fits the job and what is missing. Use ONLY the CV and job text given. Do not invent skills or experience.",
  cvAndJob(cv, job),
];

export const letterQuestion = (cv: string, job: Job): Question => [
  "Write a short professional cover-letter draft in Arabic for the job, using only facts from the CV. Do not invent experience, numbers or employers. It is a draft for the owner to edit.",
  cvAndJob(cv, job),
];

/** The service answers the same words in the same way: what was asked before goes along, so that another question comes. */
export const interviewQuestion = (
  cv: string,
  job: Job | undefined,
  before: readonly string[],
): Question => [
  "Ask ONE realistic interview question in Arabic for the job given. Answer with the question only.",
  [
    jobLine(job),
    cvText(cv, shortCvLength),
    ...(before.length > 0 ? [`ALREADY ASKED, ask something else:\n${before.join("\n")}`] : []),
  ].join("\n"),
];

export const feedbackQuestion = (question: string, answer: string): Question => [
  "Give short feedback in Egyptian Arabic on this interview answer: 2 strengths, 2 improvements, then a better short version. Invent no facts about the person.",
  `QUESTION: ${question}\nANSWER: ${answer}`,
];

export const cvQuestion = (cv: string): Question => [
  "Suggest 5 concrete improvements of this CV in Egyptian Arabic: structure, wording, missing sections. Invent no experience, only suggest what the owner should add.",
  cvText(cv),
];

export const skillsQuestion = (advert: string): Question => [
  "List the skills and requirements that are explicitly mentioned in this job advert as short Arabic bullet lines. Use only the pasted text.",
  `JOB AD:\n${advert.slice(0, advertLength)}`,
];
