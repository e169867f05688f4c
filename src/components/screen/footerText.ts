/**
 * Keeps the footer sentence in two halves per locale, so that each language can place the address
 * where its grammar wants it. The lookup needs the full key: 'en-US' finds its own spelling, while
 * 'en-GB', having no entry, gets ENGLISH, so a caller receives both halves either way.
 */
type FooterText = { start: string; end: string };

const POWERED = 'This event platform is powered by Zuvo.';
const END = 'to see how we can help you.';

const ENGLISH: FooterText = { start: `${POWERED} Organising an event? Check`, end: END };

const TEXTS: Record<string, FooterText> = {
  'en-US': { start: `${POWERED} Organizing an event? Check`, end: END },
  nl: {
    start:
      'Dit platform wordt mede mogelijk gemaakt door Zuvo. Organiseert u een evenement? Kijk op',
    end: 'om te zien hoe wij u kunnen helpen.',
  },
  fr: {
    start: 'Cette plateforme est propulsée par Zuvo. Vous organisez un événement ? Consultez',
    end: 'pour voir comment nous pouvons vous aider.',
  },
  de: {
    start:
      'Diese Eventplattform wird von Zuvo betrieben. Organisieren Sie ein Event? Sehen Sie auf ',
    end: 'nach, wie wir Ihnen helfen können.',
  },
};

/** The address of the platform's website stands between the two. */
export const getAboutThisAppFooterTextByLocale = (locale = ''): FooterText =>
  TEXTS[locale] ?? ENGLISH;
