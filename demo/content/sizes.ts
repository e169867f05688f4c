export type EventSize = 'small' | 'big' | 'huge' | 'studio';

/**
 * How much an event holds. The big one has 5,000 timeslots, 3,000 programme elements, 15,000
 * persons, 500 institutions and 200 places. The huge one lasts four times as long, with four times as
 * much of all that: larger than any event that we know.
 */
export type Plan = {
  days: number;
  /** Rooms with parallel sessions. */
  rooms: number;
  /** Other places: booths, stands, facilities. */
  otherPlaces: number;
  talksInSession: number;
  /** Workshops of a day, beside the sessions. */
  workshops: number;
  /** The first talks have an abstract each. */
  abstracts: number;
  authors: number;
  institutions: number;
  topics: number;
  /** One in so many records changes with each release after the first. */
  changes: number;
  /** Times are true UTC instants, and the timeslots belong to a schedule. */
  studio: boolean;
  /** One more day, with nothing on it. */
  endsWithFreeDay?: boolean;
};

export const PLANS: Record<EventSize, Plan> = {
  small: {
    days: 2,
    rooms: 3,
    otherPlaces: 15,
    talksInSession: 3,
    workshops: 2,
    abstracts: 60,
    authors: 2,
    institutions: 18,
    topics: 8,
    changes: 15,
    studio: false,
    endsWithFreeDay: true,
  },
  studio: {
    days: 4,
    rooms: 12,
    otherPlaces: 32,
    talksInSession: 4,
    workshops: 6,
    abstracts: 400,
    authors: 3,
    institutions: 60,
    topics: 16,
    changes: 40,
    studio: true,
  },
  big: {
    days: 5,
    rooms: 40,
    otherPlaces: 160,
    talksInSession: 5,
    workshops: 17,
    abstracts: 3000,
    authors: 5,
    institutions: 500,
    topics: 48,
    changes: 130,
    studio: false,
  },
  huge: {
    days: 20,
    rooms: 40,
    otherPlaces: 640,
    talksInSession: 5,
    workshops: 17,
    abstracts: 12_000,
    authors: 5,
    institutions: 2000,
    topics: 48,
    changes: 130,
    studio: false,
  },
};
