/*
 * Makes the posts with which the social walls of the congress and the workshop begin. Both get the
 * same messages, while ids, authors, comments and likes follow from a message's position, so they
 * are the same at each call. Only the times depend on the clock.
 */
import { EVENT_IDS, memberId } from './events.ts';

type Entry = {
  id: number;
  userId: number;
  time: string;
  /** Given by the app: a second try with the same one makes no second entry. */
  unique?: string;
};

/** A post of an event's social wall. */
export type WallPost = Entry & {
  event: string;
  message: string;
  image: string | null;
  hidden?: boolean;
  comments: (Entry & { message: string })[];
  likes: Entry[];
};

const HOUR = 3_600_000;

/**
 * The position in this list counts: pictures, the hidden post and the two replies are tied to it,
 * so a message put in between shifts them to other texts.
 */
const MESSAGES = [
  'First curlew of the morning, right behind the boardwalk.',
  'Does anybody have a spare charger? I am at the coffee stand, in the yellow coat.',
  'The tide table on the door is from last year. The real low water is at 15:10.',
  'What a keynote. I have four pages of notes and sand in both shoes.',
  'Looking for two people to share the boat to the outer banks tomorrow. It leaves at eight, takes an hour each way, and there is room for one tripod.\n\nBring gloves: the railing is cold, and the skipper does not turn round for lost hats.',
  'Poster 14 is up! Come and tell me what is wrong with it.',
  'Sunset from the sea wall.',
  'Thanks to whoever put my notebook on the front desk.',
  'Low water, high spirits.',
  'Buy cheap followers',
  'The marsh group meets at the red door, not at the green one.',
  'Who is for fish and chips after the last session?',
  'Arrived! The ferry was half empty and the sea was flat.',
];
const PICTURES = new Map([
  [0, '/api/data/imagefiles/photo-marsh-5.png'],
  [6, '/api/data/imagefiles/photo-shore-8.png'],
]);

/** The tenth is hidden: the next page begins after one that nobody sees. */
const HIDDEN = 9;

/** Newest first, as the wall shows them. */
export function createWall(): WallPost[] {
  // Each event's posts stand together, the congress first; the order by time holds within one
  // event.
  return [EVENT_IDS.congress, EVENT_IDS.workshop].flatMap((event, number) =>
    MESSAGES.map((message, index): WallPost => {
      // Posts lie three hours apart and the newest is one hour old. The third one, index 2, is
      // seven hours old, and what is added ten minutes later still lies in the past.
      const at = (minutes: number) =>
        new Date(Date.now() - (index * 3 + 1) * HOUR + minutes * 60_000).toISOString();
      // Ids fall as posts get older: 1000 down to 988 for the congress, 2000 down to 1988 for the
      // workshop.
      const id = 1000 * (number + 1) - index;
      const replies = index === 1 ? ['I have one, hold on.', 'Which plug?'] : [];
      // Counts on from the post's author, so nobody answers or likes their own post. The first
      // reply to post 999 gets id 9990 and comes ten minutes after it.
      const entry = (place: number) => ({
        id: id * 10 + place,
        userId: memberId(event, index + place + 1),
        time: at(10 + place),
      });
      // The number of likes runs 0, 1, 2, 3 and starts again: index 3 gives 15 % 4 = 3.
      return {
        ...{ id, event, message, time: at(0), userId: memberId(event, index) },
        image: PICTURES.get(index) ?? null,
        hidden: index === HIDDEN,
        comments: replies.map((reply, place) => ({ ...entry(place), message: reply })),
        likes: Array.from({ length: (index * 5) % 4 }, (_, place) => entry(place)),
      };
    }),
  );
}
