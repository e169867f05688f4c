/*
 * Gives sessions that can vote a set of polls, made at the first request and kept in the state by
 * content id. Later calls return the same object, so changes and votes last. `changePolls` edits
 * it in place and then announces that it changed, without sending the new content.
 */
import type { DemoState, Poll, PollSet } from '../state.ts';
import { findLiveObject } from './virtualSessions.ts';
import type { Demo } from '../demo.ts';

const QUESTIONS: [title: string, ...options: string[]][] = [
  [
    'What would help your coast most in the next ten years?',
    'Room for the marshes to move inland',
    'Better sea walls',
    'Open data from the tide gauges',
    'People who stay with a project',
  ],
  ['Do you measure at high water or at low water?', 'High water', 'Low water', 'Both', 'Neither'],
  [
    'How old is the oldest chart you still work with?',
    'Younger than I am',
    'From my parents’ days',
    'From before the first motor ship',
  ],
  ['Would you share your raw data with everybody here?', 'Yes, today', 'After my paper', 'No'],
  [
    'Which question should the discussion begin with?',
    'What does it cost?',
    'Who decides?',
    'What do the birds say?',
  ],
];

const VOTING_KINDS = ['session', 'posters', 'keynote'];

function createPoll(object: number, index: number): Poll {
  // Ids nest by tens: object 7 has polls 70 to 74, and poll 70 has options from 700. More than ten
  // questions, or ten options in one, would make ids collide.
  const id = object * 10 + index;
  // The object's number shifts the start, so that sessions open with different questions. With
  // five questions, object 7 begins at index 2 and its last poll wraps round to index 1.
  const [title = '', ...options] = QUESTIONS[(object + index) % QUESTIONS.length]!;
  const PollOptions = options.map((text, order) => ({ id: id * 10 + order, text, order }));
  return { id, title, active: index === 0, PollOptions };
}

function createPollSet(object: number): PollSet {
  const Polls = QUESTIONS.map((_, index) => createPoll(object, index));
  const options = Polls.flatMap(({ PollOptions }) => PollOptions);
  // One counter for each option of all the polls together, which works because option ids are
  // unique within the set.
  const votes = Object.fromEntries(options.map(({ id }) => [id, 0]));
  return { id: object, ExternalObjectId: object, state: 'open', Polls, votes };
}

/** The polls of a session by its content id. */
export function findPollSet(state: DemoState, contentId: string): PollSet | undefined {
  const known = state.pollSets[contentId];
  if (known) return known;
  const found = findLiveObject(state, contentId);
  // Nothing is stored for an unknown session or a kind without votes, so the next call looks
  // again.
  if (!found || !VOTING_KINDS.includes(found.slot.kind)) return undefined;
  return (state.pollSets[contentId] = createPollSet(found.externalObjectId));
}

/** A moderator's hand: changes the polls, and those who follow them hear of it. */
export function changePolls(
  { state, live }: Demo,
  contentId: string,
  change: (set: PollSet) => void,
): void {
  const set = findPollSet(state, contentId);
  if (!set) throw new Error(`No polls for ${contentId}`);
  // The change comes before the message, so that whoever asks again on hearing it finds the new
  // state. If `change` throws, no message goes out.
  change(set);
  live.emit('updatePollSet', { action: 'updatePollSet' }, { objectId: set.ExternalObjectId });
}
