/*
 * Keeps the audience's questions and likes for each session. A set is filled with samples at the
 * first request and stays in the state, where `ask` and `like` append to it. Question ids grow out
 * of the set's id, so `findQuestion` can search all sets with that number alone. Live messages are
 * only built here; sending them is left to the caller.
 */
import type { DemoState, LiveMessage, Question, QuestionLike, QuestionSet } from '../state.ts';
import { FIRST_GUEST } from './attendees.ts';
import { findLiveObject } from './virtualSessions.ts';

const MINUTE = 60_000;

/** Each with its number of likes; the last one still waits for the moderator. */
const ASKED: [string, number][] = [
  ['Do the loggers survive a dry winter?', 3],
  ['Where can we get the data of the northern stations?', 12],
  ['How did you keep the gulls off the mast?', 0],
  ['Will the slides be online?', 0],
];

const timeAt = (minutes: number) => new Date(Date.now() + minutes * MINUTE).toISOString();

function createQuestion(set: number, index: number): Question {
  const [question, likes] = ASKED[index];
  // Set 7 has questions from 70000, and the first like of 70000 is 700000000. Each level leaves
  // room for 10,000 entries before ids run into those of the next.
  const id = set * 10_000 + index;
  const visible = index < ASKED.length - 1;
  // The samples are 20 to 17 minutes old, the first one being the oldest.
  const updatedAt = timeAt(index - 20);
  const like = (_: unknown, place: number) => ({
    ...{ id: id * 10_000 + place, QuestionId: id, UserId: FIRST_GUEST + place },
    ...{ active: true, updatedAt },
  });
  // Visible questions are ordered from 1; the one that waits has null instead of a place.
  return {
    ...{ id, question, visible, updatedAt },
    order: visible ? index + 1 : null,
    QuestionLikes: Array.from({ length: likes }, like),
  };
}

/** Every session of the programme takes questions. */
export function findQuestionSet(state: DemoState, contentId: string): QuestionSet | undefined {
  const known = state.questionSets[contentId];
  // A known set needs no lookup, so the 0 only fills the gap. When no session is found, undefined
  // is returned and nothing is stored.
  const id = known ? 0 : findLiveObject(state, contentId)?.externalObjectId;
  if (known || !id) return known;
  const Questions = ASKED.map((_, index) => createQuestion(id, index));
  return (state.questionSets[contentId] = {
    ...{ id, ExternalObjectId: id, state: 'open', Questions },
  });
}

type Place = { set: QuestionSet; question: Question };

export function findQuestion({ questionSets }: DemoState, id: number): Place | undefined {
  for (const set of Object.values(questionSets)) {
    const question = set.Questions.find((one) => one.id === id);
    if (question) return { set, question };
  }
  return undefined;
}

export function ask({ Questions, id }: QuestionSet, text: string): Question {
  // Goes on from the highest id: after the four samples of set 7 comes 70004. The set's own base
  // stands in the list so that an empty set starts at 70001.
  const last = Math.max(id * 10_000, ...Questions.map((one) => one.id));
  const question: Question = {
    ...{ id: last + 1, question: text, visible: false, order: null },
    ...{ updatedAt: timeAt(0), QuestionLikes: [] },
  };
  Questions.push(question);
  return question;
}

type Liked = { active: boolean; UserId?: number | null };

/** A new like. Who sends it twice is counted twice. */
export function like({ question, set }: Place, { active, UserId = null }: Liked) {
  // The number of likes gives the next id, which stays unique as long as likes are only appended
  // and never taken out.
  const { QuestionLikes: likes, id } = question;
  const added: QuestionLike = {
    ...{ id: id * 10_000 + likes.length, QuestionId: id },
    ...{ UserId, active, updatedAt: timeAt(0) },
  };
  likes.push(added);
  return { questionLike: added, message: likeMessage(set, added) };
}

/**
 * The action follows `active`, so an inactive like is announced as removeLike. The object's id
 * goes along to say which session's questions it concerns.
 */
export const likeMessage = (set: QuestionSet, questionLike: QuestionLike): LiveMessage => [
  'updateQuestions',
  { action: questionLike.active ? 'addLike' : 'removeLike', questionLike },
  { objectId: set.ExternalObjectId },
];
