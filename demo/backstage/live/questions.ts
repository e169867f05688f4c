/*
 * Lets a moderator open the questions of a session, choose and sort those that members see, and
 * correct their wording. Each button posts a question's id and the name of a change, which is
 * looked up in `CHANGES` and applied to the stored question in place. Afterwards `tell` announces
 * it to the listeners of that question set. The places of visible questions are kept as 1, 2, 3 by
 * sorting and numbering them again.
 */
import { changeSession } from '../../society/changeSession.ts';
import { findQuestionSet } from '../../society/questions.ts';
import type { LiveObject } from '../../society/virtualSessions.ts';
import { escape } from '../section.ts';
import type { LiveSection } from './liveSection.ts';
import type { Question, QuestionSet } from '../../state.ts';
import type { Demo } from '../../demo.ts';

/** As the members see them; those without a place come last. */
const shownIn = ({ Questions }: QuestionSet) =>
  Questions.filter(({ visible }) => visible).sort(
    (one, other) => (one.order ?? Infinity) - (other.order ?? Infinity),
  );

/**
 * Writes the places into the questions themselves, so the list must already be in the wanted
 * order.
 */
const numbered = (questions: Question[]) =>
  questions.forEach((question, index) => (question.order = index + 1));

function tell({ live }: Demo, { ExternalObjectId }: QuestionSet, action: string) {
  live.emit('updateQuestions', { action }, { objectId: ExternalObjectId });
}

function row({ id, question, visible, QuestionLikes }: Question): string {
  const likes = QuestionLikes.filter(({ active }) => active).length;
  const button = (does: string, name: string) =>
    `<button name="does" value="${does}">${name}</button>`;
  // Only visible questions have a place, so only they can move; a waiting one can just be shown or
  // corrected.
  const others = visible
    ? button('hide', 'Hide') + button('up', 'Up') + button('down', 'Down')
    : button('show', 'Show');
  return `<article><form method="post" action="question"><input type="hidden" name="id" value="${id}">
<label>${visible ? `${likes} likes` : 'Waits'}<textarea name="text" rows="2">${escape(question)}</textarea></label>
<div class="row">${others}${button('correct', 'Correct')}</div></form></article>`;
}

/**
 * Changes work on the stored question directly. The caller sets `updatedAt` and tells the
 * listeners, so a new entry here needs neither.
 */
const CHANGES: Record<string, (question: Question, set: QuestionSet, text: string) => void> = {
  show(question, set) {
    // Without a place it sorts as `Infinity`, behind the others, and then gets the last number.
    question.order = null;
    question.visible = true;
    numbered(shownIn(set));
  },
  // The others keep their numbers, which leaves a gap until the next `show` or `move` numbers them
  // again.
  hide: (question) => Object.assign(question, { visible: false, order: null }),
  up: (question, set) => move(question, set, -1.5),
  down: (question, set) => move(question, set, 1.5),
  correct: (question, _, text) => void (question.question = text),
};

/**
 * Expects a visible question. A step of 1.5 lands between two neighbours: with places 1, 2, 3,
 * moving the third up gives 1.5, and numbering again makes it the second. The first one moved up
 * gets -0.5 and stays first.
 */
function move(question: Question, set: QuestionSet, by: number) {
  // Closes gaps first; otherwise a step of 1.5 might not pass the neighbour.
  numbered(shownIn(set));
  question.order! += by;
  numbered(shownIn(set));
}

/** Also of the room's own tab. */
function openOrClose(demo: Demo, { contentId }: LiveObject, isOpen: boolean) {
  const set = findQuestionSet(demo.state, contentId)!;
  set.state = isOpen ? 'open' : 'closed';
  tell(demo, set, 'updateQuestions');
  // `showQA` is changed only in sessions that already have that field, so others do not gain it.
  if ('showQA' in (demo.state.virtualSessions[contentId] ?? {}))
    changeSession(demo, contentId, { showQA: isOpen });
}

/** What members ask the speakers: the moderator chooses what all of them see. */
export const questions: LiveSection = {
  title: 'Questions',
  html({ state }, { contentId }) {
    const set = findQuestionSet(state, contentId)!;
    // `filter` has made a new array, so `reverse` leaves the stored order alone.
    const waiting = set.Questions.filter(({ visible }) => !visible).reverse();
    const choice = (value: string, name: string) =>
      `<button name="state" value="${value}" aria-pressed="${set.state === value}">${name}</button>`;
    return `<form method="post" action="questionSet" class="row">${choice('open', 'Open')}${choice('closed', 'Closed')}</form>
${[...waiting, ...shownIn(set)].map(row).join('')}`;
  },
  actions: {
    questionSet: (demo, session, { state }) => openOrClose(demo, session, state === 'open'),
    question(demo, { contentId }, { id, does, text }) {
      const set = findQuestionSet(demo.state, contentId)!;
      const question = set.Questions.find((one) => String(one.id) === id);
      // An unknown question or change ends here, before anything is stamped or announced.
      if (!question || !CHANGES[does]) return;
      CHANGES[does](question, set, text);
      question.updatedAt = new Date().toISOString();
      // A correction is announced as one changed question, all else as a change of the list.
      tell(demo, set, does === 'correct' ? 'updateQuestion' : 'updateQuestions');
    },
  },
};
