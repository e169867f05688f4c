import type { StringEntry } from './buildConfig';
import { defaultStrings } from './defaultStrings';
import { EVENTS, PARENT_ID, PROPERTIES } from './properties';

/** One text per locale name; `default` serves every other locale. */
export type StringTable = Record<string, StringEntry>;

/** `key` is a placeholder as the texts write it, such as "__email__". */
export type TemplatePair = { key: string; value: unknown };

const asEntries = (texts: Record<string, string>): StringTable =>
  Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, { default: text }]));

function buildTable(): StringTable {
  return {
    ...asEntries(defaultStrings),
    datetime: { default: {} },
    ...asEntries(EVENTS?.[PARENT_ID]?.all?.terms ?? {}),
    ...(PROPERTIES as unknown as StringTable),
  };
}

let table: StringTable | undefined;

const currentTable = () => (table ??= buildTable());

const ownEntry = (strings: StringTable, key: string): StringEntry | undefined =>
  Object.hasOwn(strings, key) ? strings[key] : undefined;

const dateTimeLocale = (strings: StringTable) =>
  (strings.datetime?.default as { locale?: string } | undefined)?.locale;

function chooseText(strings: StringTable, key: string, locale?: string): string {
  const entry = ownEntry(strings, key);
  if (!entry) return '';
  const general = dateTimeLocale(strings);
  const text = (locale && entry[locale]) || (general && entry[general]) || entry.default;
  return typeof text === 'string' ? text : '';
}

/** A pair without a value leaves nothing in the placeholder's place. */
const fill = (text: string, pairs: TemplatePair[]) =>
  pairs.reduce((filled, { key, value }) => filled.split(key).join(String(value ?? '')), text);

export const translate = (key: string, locale?: string, templates?: TemplatePair[]): string => {
  const text = chooseText(currentTable(), key, locale);
  return templates ? fill(text, templates) : text;
};

export const TranslationService = {
  /** Drops the texts of an event that was open. */
  setDefaults(): void {
    table = buildTable();
  },
  /** Lays an event's texts over the table; an entry is replaced with all its locales. */
  setTranslations(strings: StringTable): void {
    table = { ...currentTable(), ...strings };
  },
  translate,
};
