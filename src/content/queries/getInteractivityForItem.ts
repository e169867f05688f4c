/*
 * Turns an object's list of interactivity entries into one result per feature. Voting, questions,
 * rating, evaluation and check-in come out as the entry itself, so that callers can read its
 * fields. Chat comes out as a boolean, because the build and the object's kind have a say in it
 * too.
 */
import { CHAT_ENABLED } from '../../app/build/properties';
import { OBJECT_KIND } from '../../app/constants';
import type { InteractivityEntry } from './detailSections';

export const INTERACTIVITY = {
  CHAT: 'chat',
  VOTING: 'polling',
  QUESTIONS: 'questions',
  RATING: 'rating',
  EVALUATIONS: 'evaluations',
  CHECKIN: 'checkin',
} as const;

/**
 * Typed wider than its members so that `includes` accepts a kind that is null or undefined; such
 * an object has no chat.
 */
const KINDS_WITH_CHAT: (string | null | undefined)[] = [
  OBJECT_KIND.TIMESLOT,
  OBJECT_KIND.PROGRAM_ELEMENT,
  OBJECT_KIND.INSTITUTION,
];

type Item = { interactivity?: InteractivityEntry[] | null; kind?: string | null };

/** What members can do with an object: the first entry of each kind, nothing where it has none. */
export function getInteractivityForItem({ interactivity, kind }: Item) {
  const find = (wanted: string) => interactivity?.find(({ id }) => id === wanted);
  return {
    hasVoting: find(INTERACTIVITY.VOTING),
    hasQuestions: find(INTERACTIVITY.QUESTIONS),
    hasRating: find(INTERACTIVITY.RATING),
    hasEvaluation: find(INTERACTIVITY.EVALUATIONS),
    hasCheckin: find(INTERACTIVITY.CHECKIN),
    hasChat: CHAT_ENABLED && KINDS_WITH_CHAT.includes(kind) && !!find(INTERACTIVITY.CHAT),
  };
}
