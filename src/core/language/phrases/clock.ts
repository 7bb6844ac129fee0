import type { Phrases } from "./phrases.ts";

/** The clock, working time and suggestions for the program. */
export const clockPhrases: Phrases = {
  "القاهرة (مصر)": "Cairo (Egypt)",
  "توقيت الجهاز": "Device time",
  الرياض: "Riyadh",
  الكويت: "Kuwait",
  دبي: "Dubai",
  بيروت: "Beirut",
  بغداد: "Baghdad",
  عمّان: "Amman",
  الدوحة: "Doha",
  طرابلس: "Tripoli",
  الخرطوم: "Khartoum",
  إسطنبول: "Istanbul",
  لندن: "London",
  باريس: "Paris",
  نيويورك: "New York",
  "رقمي كبير": "Large digital",
  بسيط: "Simple",
  ليلي: "Night",
  ذهبي: "Gold",
  "{} س {} د": "{} h {} min",
  "{} د": "{} min",
  قالب: "Template",
  إعداد: "Setting",
  "ميزة جديدة": "New feature",
};
