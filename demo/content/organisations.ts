/*
 * Makes up names of schools and companies, and a short stand text for a company, from lists of
 * parts and a number. The names depend on the number alone; the seed enters just the choice of a
 * company's offer.
 */
import { listOf, mix, pick } from './random.ts';

const STEMS = listOf(`
  Brannick; Solmere; Tarnholt; Velloway; Quennick; Osterwick; Hartlemoor; Pellinor; Isenfirth;
  Marrowgate; Corrinvale; Wexmoor; Dunmarch; Lysander Bay; Thornquay; Averill Point;
  Kestrelhaven; Norrowby; Sundrift; Caldermere; Fennwick; Grellan; Ulverstrand; Zephyr Reach;
  Orrisdale
`);
/**
 * 25 stems times 20 trades give the 500 companies. `companyOf` adds the stem's number to the
 * trade's, so index 26 asks for stem 1 and trade 1 + 1 = 2, and neighbours differ in trade too. A
 * change in the length of either list renames companies.
 */
const TRADES = listOf(`
  Instruments; Sonar; Dredging; Charts; Buoys; Research Vessels; Data Services;
  Diving Supplies; Press; Optics; Weather; Rope & Net; Drones; Laboratories; Coastal Design;
  Moorings; Robotics; Wetsuits; Batteries; Sample Boxes
`);
const SCHOOLS = [
  'University of NAME',
  'NAME Marine Institute',
  'NAME College',
  'NAME Field Station',
  'NAME Coastal Laboratory',
];

/**
 * The form changes after a full round of stems: counted from 0, number 27 asks for stem 2 and form
 * 1, "NAME Marine Institute".
 */
export const schoolOf = (number: number) =>
  pick(SCHOOLS, Math.floor(number / STEMS.length)).replace('NAME', pick(STEMS, number));

/** 500 names without a repeat. */
export const companyOf = (index: number) =>
  `${pick(STEMS, index)} ${pick(TRADES, Math.floor(index / STEMS.length) + (index % STEMS.length))}`;

const OFFERS = [
  'builds small, sturdy things that survive salt water',
  'rents boats, winches and people who know how to use them',
  'turns raw soundings into maps that anyone can read',
  'repairs what the last storm broke',
  'prints field books on paper that does not mind the rain',
];

export function companyInfo(seed: number, index: number): string {
  const offer = pick(OFFERS, mix(seed, index, 41));
  return `<p>${companyOf(index)} ${offer}. Visit the stand for a demonstration and a cup of tea.</p><ul><li>Live demonstrations at 10:30 and 15:30</li><li>Student prices on request</li></ul>`;
}

/** The number of the institution that hosts the event. */
export const HOST = 1;
