const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
const english = new Intl.DisplayNames('en', { type: 'region', fallback: 'none' });

/** Codes that name no country: groups of countries, and those kept free for private use. */
const NO_COUNTRIES = /^(EU|EZ|UN|XA|XB|QO|ZZ|AC|TA|CP|DG|EA|IC|CQ)$/;

/** Codes of former countries become those of their successors. */
const isCurrent = (code: string) => new Intl.Locale(`und-${code}`).region === code;

/** All countries that the runtime knows, by their English names. */
export const COUNTRIES = LETTERS.flatMap((first) => LETTERS.map((second) => first + second))
  .filter((code) => english.of(code) && !NO_COUNTRIES.test(code) && isCurrent(code))
  .map((alpha2code) => {
    const { language } = new Intl.Locale('und', { region: alpha2code }).maximize();
    const local = new Intl.DisplayNames(language, { type: 'region' });
    return {
      name: english.of(alpha2code)!,
      localName: local.of(alpha2code)!,
      locale: language,
      alpha2code,
    };
  })
  .sort((a, b) => a.name.localeCompare(b.name))
  .map((country, index) => ({ id: index + 1, ...country }));
