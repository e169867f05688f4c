/*
 * Turns a sample's name and its extra fields into the name and parameters of an event for an
 * outside logger. The sample name is looked up for a long and a short title: the short one, joined
 * with the object's or page's name, becomes the event's name, and the long one goes into the
 * parameters. A sample name that the table lacks gets two empty titles.
 */
import { ownMember } from '../ownMember';

/** What the outside logger is told beside the sample; these fields name the event. */
export type LoggerExtras = {
  objectName?: string | null;
  pageName?: string | null;
  gaSampleType?: string;
  [field: string]: unknown;
};

type Names = { fullName: string; shortName: string };

const NAMES: Record<string, [fullName: string, shortName: string]> = {
  rating: ['Rate', 'Rate'],
  bannerImageClick: ['Click banner', 'Click'],
  page: ['View page', 'Page'],
  object: ['View object', 'Object'],
  adsImage: ['View image', 'Image'],
  adsClose: ['Close image', 'Image'],
  evaluation: ['Send evaluation', 'Evaluation'],
  announcement: ['Read message', 'News'],
  eventInstallation: ['Install event', 'Install'],
  introImage: ['View intro page', 'Intro'],
  addNote: ['Add note', 'Note'],
  favorite: ['Favorite', 'Favorite'],
  checkin: ['Check in', 'Checkin'],
  searchQuery: ['Search', 'Search'],
  chat: ['Send chat message', 'Chat'],
  vote: ['Send vote', 'Vote'],
};

export function parseEventNameForGA(sampleName: string, extras: LoggerExtras = {}): Names {
  const [fullName, shortName] = ownMember(NAMES, sampleName) ?? ['', ''];
  // Only the long title gives way; the short one stays "Page".
  if (sampleName === 'page' && extras.gaSampleType)
    return { fullName: extras.gaSampleType, shortName };
  return { fullName, shortName };
}

const NAME_LIMIT = 40;
const PARAMETER_LIMIT = 100;

const fit = (name: string) =>
  name.length > NAME_LIMIT ? name.slice(0, NAME_LIMIT).replace(/[^A-Za-z0-9_[\] ]/g, '_') : name;

export function loggedEvent(
  sampleName: string,
  extras: LoggerExtras,
  openEvent: { id: string; name: string },
) {
  const { fullName, shortName } = parseEventNameForGA(sampleName, extras);
  const label = extras.objectName || extras.pageName;
  // An empty id makes this an empty string, and spreading that adds no fields.
  const event = openEvent.id && { eventId: openEvent.id, eventName: openEvent.name };
  // "page" with the `pageName` "My Agenda" is named "Page_MyAgenda", with "View page _ My Agenda"
  // as `fullName`.
  return {
    name: fit(label ? `${shortName}_${label.replace(/\s/g, '')}` : shortName),
    parameters: {
      fullName: (label ? `${fullName} _ ${label}` : fullName).slice(0, PARAMETER_LIMIT),
      sampleType: fullName,
      ...event,
      ...extras,
    },
  };
}
