import type { StringEntry } from '../build/buildConfig';
import { defaultStrings } from './defaultStrings';
import { EVENTS, PARENT_ID, PROPERTIES } from '../build/properties';
import { ownMember } from '../ownMember';

/** One text per locale name; `default` serves every other locale. */
export type StringTable = Record<string, StringEntry>;

/** `key` is a placeholder as the texts write it, such as "__email__". */
export type TemplatePair = { key: string; value: unknown };

/** The open event's texts, which go before all others. */
let eventStrings: StringTable = {};

const buildStrings = PROPERTIES as unknown as StringTable;
const terms: Record<string, string> = EVENTS?.[PARENT_ID]?.all?.terms ?? {};

/** Looked up where they stand: one table of all texts would take time at the app's start. */
const entriesOf = (key: string): (StringEntry | undefined)[] => [
  ownMember(eventStrings, key),
  ownMember(buildStrings, key),
  { default: ownMember(terms, key) ?? ownMember(defaultStrings, key) },
];

/** An entry goes before the next ones with all its languages, but not where it has no text at all. */
function findText(key: string, locales: (string | undefined)[]): unknown {
  for (const entry of entriesOf(key)) {
    const locale = entry && locales.find((one) => one && entry[one]);
    const text = entry?.[locale ?? 'default'];
    if (text !== undefined) return text;
  }
  return undefined;
}

function chooseText(key: string, locale?: string): string {
  const general = findText('datetime', []) as { locale?: string } | undefined;
  const text = findText(key, [locale, general?.locale]);
  return typeof text === 'string' ? text : '';
}

/** A pair without a value leaves nothing in the placeholder's place. */
const fill = (text: string, pairs: TemplatePair[]) =>
  pairs.reduce((filled, { key, value }) => filled.split(key).join(String(value ?? '')), text);

export const translate = (key: string, locale?: string, templates?: TemplatePair[]): string => {
  const text = chooseText(key, locale);
  return templates ? fill(text, templates) : text;
};

export const TranslationService = {
  /** Drops the texts of an event that was open. */
  setDefaults(): void {
    eventStrings = {};
  },
  /** Lays an event's texts over all others; an entry is replaced with all its locales. */
  setTranslations(strings: StringTable): void {
    eventStrings = { ...eventStrings, ...strings };
  },
  translate,
};
