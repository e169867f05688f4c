/*
 * Keeps the captions of live sessions and gives their text in other languages. The first reading
 * of a session writes its two opening lines into the state, and later readings get that same
 * array. Translation needs no session: it starts from the English text and looks it up in the
 * table.
 */
import type { Caption, DemoState } from '../state.ts';

/** What speakers say most, and how it reads elsewhere. */
export const LINES: Record<string, string>[] = [
  {
    en: 'Good morning and welcome to everybody, here and at home.',
    de: 'Guten Morgen und willkommen an alle, hier und zu Hause.',
    fr: 'Bonjour et bienvenue à toutes et à tous, ici et chez vous.',
    es: 'Buenos días y bienvenidos todos, aquí y en casa.',
    ar: 'صباح الخير وأهلاً بالجميع، هنا وفي بيوتكم.',
    ja: 'おはようございます。会場の皆さま、ご自宅の皆さま、ようこそ。',
  },
  {
    en: 'We begin with the tide gauges.',
    de: 'Wir beginnen mit den Pegeln.',
    fr: 'Nous commençons par les marégraphes.',
    es: 'Empezamos con los mareógrafos.',
    ar: 'نبدأ بمقاييس المد والجزر.',
    ja: 'まず検潮器から始めます。',
  },
  {
    en: 'The marsh has grown by four millimetres a year, and the sea by five.',
    de: 'Das Marschland ist um vier Millimeter im Jahr gewachsen, das Meer um fünf.',
    fr: 'Le marais a gagné quatre millimètres par an, et la mer cinq.',
    es: 'La marisma ha crecido cuatro milímetros al año, y el mar cinco.',
    ar: 'ارتفع المستنقع أربعة مليمترات في السنة، والبحر خمسة.',
    ja: '湿地は年に四ミリ、海は五ミリ高くなりました。',
  },
  {
    en: 'Are there any questions?',
    de: 'Gibt es Fragen?',
    fr: 'Y a-t-il des questions ?',
    es: '¿Hay alguna pregunta?',
    ar: 'هل هناك أسئلة؟',
    ja: 'ご質問はありますか。',
  },
];

const OPENING_SPEAKER = 6002;

/** Oldest first. A session that nobody has looked at has had its first two lines. */
export function captionsOf({ captions }: DemoState, sessionId: number): Caption[] {
  // Ids are the session's id times 1000 plus the place, so session 7 starts with 7000 and 7001.
  // `??=` fills only a missing list; an empty one stays empty.
  captions[sessionId] ??= LINES.slice(0, 2).map(({ en }, index) => ({
    id: sessionId * 1000 + index,
    text: en,
    VirtualEventSessionId: sessionId,
    UserId: OPENING_SPEAKER,
  }));
  return captions[sessionId];
}

/** The unknown is marked with its language. */
export function translated(text: string, languages: string[]): Record<string, string> {
  // The match is exact: a single changed comma makes a line unknown.
  const line = LINES.find(({ en }) => en === text);
  const texts = languages.map((language) => [
    language,
    line?.[language] ?? `(${language}) ${text}`,
  ]);
  // English comes last so that it wins over an `en` among the languages, and it is there even if
  // nobody asked for it. An unknown 'Hi' with ['de'] gives '(de) Hi' and the plain 'Hi'.
  return { ...Object.fromEntries(texts), en: text };
}
