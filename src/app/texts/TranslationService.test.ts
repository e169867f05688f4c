/*
 * Checks which text `translate` chooses among the event's, the build's and the default ones, and
 * how it fills placeholders. The event's texts live in a module variable that outlasts a test, so
 * they are dropped after each. The last test reads the app's sources instead and looks up the keys
 * they name.
 */
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { defaultStrings } from './defaultStrings';
import { TranslationService, translate } from './TranslationService';

const { setDefaults, setTranslations } = TranslationService;

afterEach(setDefaults);

it('lays the build’s texts over the defaults and the event’s over both, whole entries at a time', () => {
  expect(translate('membershipTitle')).toBe('My Membership');
  // The `datetime` entry makes "nl" the general locale, so 'ok' gives 'Goed' without a locale
  // being passed.
  setTranslations({
    ok: { nl: 'Goed' },
    cancel: { default: 'Stop', nl: 'Afbreken' },
    datetime: { default: { locale: 'nl' } },
  });
  expect([translate('ok'), translate('cancel'), translate('retry')]).toEqual([
    'Goed',
    'Afbreken',
    'Retry',
  ]);
  // The other entries stay, because tables merge by key; just the general locale is gone.
  setTranslations({ datetime: { default: {} } });
  expect([translate('ok'), translate('cancel'), translate('cancel', 'nl')]).toEqual([
    // The event has no text for it in this language.
    'Ok',
    'Stop',
    'Afbreken',
  ]);
  // An empty text still counts as found, so the search stops before 'Cancel'.
  setTranslations({ cancel: { default: '' } });
  expect(translate('cancel')).toBe('');
  setDefaults();
  expect([translate('ok'), translate('cancel')]).toEqual(['Ok', 'Cancel']);
});

it('answers nothing for what is no text', () => {
  expect(['noSuchKey', 'toString', 'datetime', 'app'].map((key) => translate(key))).toEqual([
    '',
    '',
    '',
    '',
  ]);
});

it('fills in values as they are, in order', () => {
  setTranslations({ greeting: { default: '__name__ and __name__ at __place__' } });
  // `String.replace` would expand "$&" and "$1" in a value; splitting and joining does not.
  const templates = [
    { key: '__name__', value: "$& ($1, $')" },
    { key: '__place__', value: undefined },
  ];
  expect(translate('greeting', undefined, templates)).toBe("$& ($1, $') and $& ($1, $') at ");
});

const source = path.join(__dirname, '..');
const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).filter(
  (file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file),
);

it('has a text for every key that the code asks for', () => {
  const unknown = files.flatMap((file) => {
    const code = readFileSync(path.join(source, file), 'utf8');
    // Finds literal keys in single quotes; a call such as `translate(key)` goes unnoticed.
    const keys = [...code.matchAll(/\btranslate\(\s*'(\w+)'/g)].map(([, key]) => key);
    return keys
      .filter((key) => !(key in defaultStrings) && !translate(key))
      .map((key) => `${file}: ${key}`);
  });
  expect(unknown).toEqual([]);
});
