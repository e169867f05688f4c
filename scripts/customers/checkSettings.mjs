// Finds what is wrong in a customer's settings, before it shows in the app or nowhere at all.
import { kinds, settings } from './settings.mjs';

/**
 * `typeof` answers "object" for null and for lists too, so both are ruled out by hand.
 */
export const isRecord = (value) =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** How many letters to add, drop, change or swap with the next one to make one word of the other. */
function distance(a, b) {
  // `rows[i][j]` is the distance between the first i letters of `a` and the first j of `b`. The
  // added '' makes room for j = b.length: for "app" the first row is 0, 1, 2, 3, the letters to
  // add to an empty word.
  const rows = [[...b, ''].map((_, column) => column)];
  for (let i = 1; i <= a.length; i += 1) {
    rows[i] = [i];
    for (let j = 1; j <= b.length; j += 1) {
      const same = a[i - 1] === b[j - 1];
      // Makes "nmae" one step from "name"; as two changed letters it would be two.
      const isSwap = i > 1 && j > 1 && a[i - 1] === b[j - 2] && a[i - 2] === b[j - 1];
      rows[i][j] = Math.min(
        rows[i - 1][j] + 1,
        rows[i][j - 1] + 1,
        rows[i - 1][j - 1] + (same ? 0 : 1),
        isSwap ? rows[i - 2][j - 2] + 1 : Infinity,
      );
    }
  }
  return rows[a.length][b.length];
}

const letters = (name) => name.toLowerCase().replace(/[^a-z0-9]/g, '');

/**
 * One step is allowed for every four letters of the shorter name, two at most: none for "id", one
 * for "colors", two from eight letters on. Capitals and signs do not count, so "branch_key" is
 * near "branchKey".
 */
function isNear(name, other) {
  const [a, b] = [letters(name), letters(other)];
  return distance(a, b) <= Math.min(2, Math.floor(Math.min(a.length, b.length) / 4));
}

function stopFor(faults, heading) {
  if (faults.length) throw new Error([`${heading}:`, ...faults].join('\n  '));
}

const { members } = settings;
/**
 * The places between which a setting is easily misplaced, each with the path that a message puts
 * before the name.
 */
const levels = [
  ['', members],
  ['properties.', members.properties.members],
  ['properties.app.', members.properties.members.app.members],
];

const isTextEntry = (value) => typeof value?.default === 'string';
/**
 * An object counts as a text only if a name in it is close to "default", such as "defualt". Other
 * objects may be settings that this check does not know.
 */
const isMeantAsText = (value) =>
  !isRecord(value) || Object.keys(value).some((name) => isNear(name, 'default'));

/** Many members are known to others only. One that is misspelt or misplaced would say nothing. */
function checkUnknown(name, value, form, place) {
  // The first answer that fits is given, so a well-formed text passes even when its name is close
  // to that of a setting.
  if (form.others === 'texts' && isTextEntry(value)) return [];
  const near = Object.keys(form.members).find((other) => isNear(name, other));
  if (near) return [`"${place}${name}" must be called "${near}".`];
  const level = levels.find(([, known]) => name in known);
  // Only groups that are themselves one of the levels get this hint; deeper down, the same name
  // may mean something else.
  if (level && levels.some(([, known]) => known === form.members))
    return [`"${place}${name}" must stand at "${level[0]}${name}".`];
  if (form.others === 'texts' && isMeantAsText(value))
    return [`"${place}${name}" must be a text in the form { "default": "..." }.`];
  return [];
}

function checkMembers(group, form, place) {
  const names = Object.keys(group);
  const unknown = names.filter((name) => !(name in form.members));
  return [
    ...unknown.flatMap((name) => checkUnknown(name, group[name], form, place)),
    ...Object.entries(form.members).flatMap(([name, member]) => {
      // A misspelt name was reported above; calling the right one missing as well would name one
      // mistake twice.
      const isMisspelt = !(name in group) && unknown.some((other) => isNear(other, name));
      return isMisspelt ? [] : checkValue(group[name], member, place + name);
    }),
  ];
}

function checkValue(value, form, place) {
  if (value === undefined && form.optional) return [];
  if (form.is) {
    const [accepts, wanted] = kinds[form.is];
    if (value === undefined) return [`"${place}" is missing: ${wanted}.`];
    return accepts(value) ? [] : [`"${place}" must be ${wanted}.`];
  }
  // A missing group is checked as an empty one, so that the message names each required member in
  // it by its full path.
  const group = value ?? {};
  if (!isRecord(group)) return [`"${place}" must be an object: { ... }.`];
  if (form.members) return checkMembers(group, form, `${place}.`);
  return Object.keys(group).flatMap((name) =>
    checkValue(group[name], form.each, `${place}.${name}`),
  );
}

/** What one setting asks of another. */
function checkTogether({ properties, singleEvent }) {
  const { app, events } = properties;
  const faults = [];
  // Accepts both `true` and the text "true".
  if (String(app.isSingleConference) === 'true' && !singleEvent)
    faults.push('"singleEvent" is missing: "id" and "name" of the only event.');
  if (app.branchKey && !app.branchDefaultShortUrlDomain)
    faults.push(
      '"properties.app.branchKey" is of no use without "properties.app.branchDefaultShortUrlDomain".',
    );
  if (!Object.values(events)[0]?.all)
    faults.push('"properties.events" must have at least one entry, with a member "all".');
  return faults;
}

/** Stops a build whose settings are wrong. */
export function checkSettings(config, heading) {
  const faults = checkMembers(config, settings, '');
  // `checkTogether` reads members without asking whether they exist, so it runs only once the form
  // is right.
  if (!faults.length) faults.push(...checkTogether(config));
  stopFor(faults, heading);
}

const findDemoValues = (value, form, demo, place = '') =>
  Object.entries(form.members ?? {}).flatMap(([name, member]) => {
    const [own, theirs] = [value?.[name], demo?.[name]];
    // Only settings marked `own` must differ from the demo's. `===` compares simple values; for
    // groups the search goes on below, through `members` but not `each`.
    const isTheirs = member.own && own !== undefined && own === theirs;
    return isTheirs ? [`${place}${name}`] : findDemoValues(own, member, theirs, `${place}${name}.`);
  });

/** Stops a release that would speak to the demo's servers, or pass for its society. */
export function checkRelease(config, demo, samePictures, heading) {
  const names = [...findDemoValues(config, settings, demo), ...samePictures];
  stopFor(
    names.map((name) => `"${name}" is still that of the demo.`),
    heading,
  );
}
