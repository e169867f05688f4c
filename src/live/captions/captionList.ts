/** What the live channel says of a caption, each time its text has grown. */
export type CaptionTranslationMessage = {
  id: number | string;
  /** Content id of the session. */
  objectId: string;
  /** The speaker's user id. */
  participantId: number;
  /** By language code. */
  translations: Record<string, string>;
  /** The text is final. */
  complete?: boolean;
};

/** A caption as the platform keeps it: in the speaker's own words only. */
export type VirtualEventCaption = { id: number | string; text: string; UserId: number };

export type Caption = Pick<CaptionTranslationMessage, 'participantId' | 'complete'> & {
  id: string;
  translations: Partial<Record<string, string>>;
  /** Where there is no translation. */
  text?: string;
};

/** By id, oldest first. */
export type Captions = ReadonlyMap<string, Caption>;

export const NO_CAPTIONS: Captions = new Map();

export function withCaption(captions: Captions, message: CaptionTranslationMessage): Captions {
  const id = String(message.id);
  const { participantId, translations, complete } = message;
  return new Map(captions).set(id, { id, participantId, translations, complete });
}

/** A known caption keeps its translations, unless it was growing when the connection was lost. */
function fromBacklog({ id, text, UserId }: VirtualEventCaption, known?: Caption): Caption {
  const hasGrown = known?.complete === false && !Object.values(known.translations).includes(text);
  if (known && !hasGrown) return known;
  return { id: String(id), participantId: UserId, translations: {}, text };
}

/**
 * Adds what was missed, in its place. When the backlog was asked for, there were `heldCount`
 * captions: those after them are newer than all of it.
 */
export function withBacklog(
  captions: Captions,
  heldCount: number,
  backlog: VirtualEventCaption[],
): Captions {
  const listed = backlog.map((one) => fromBacklog(one, captions.get(String(one.id))));
  const places = new Map(listed.map(({ id }, place) => [id, place]));
  const all = new Map<string, Caption>();
  let next = 0;
  const addUpTo = (end: number) => {
    for (; next < end; next++) all.set(listed[next].id, listed[next]);
  };
  let index = 0;
  for (const [id, caption] of captions) {
    addUpTo(index++ < heldCount ? (places.get(id) ?? -1) + 1 : listed.length);
    if (!all.has(id)) all.set(id, caption);
  }
  addUpTo(listed.length);
  return all;
}

/** In the first of these languages that the caption has been translated into. */
export function textOf({ translations, text }: Caption, languages: readonly string[]): string {
  const language = languages.find((code) => translations[code]);
  return (language && translations[language]) || text || 'Message not available';
}
