/*
 * Runs the question actions against a demo server and checks the store, the server or both. Apart
 * from the last test, which calls a plain function, each one sets what the server holds with
 * `has`, dispatches, and then looks at the outcome. `misbehave` delays or breaks a given number of
 * requests on a path. `store` and `itemId` are shared by the helpers and filled anew before each
 * test, so the helpers read them only when called.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { loggedOut } from '../../auth/authState';
import { setEventInfo } from '../../content/eventConfigurationState';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import {
  findOpenQuestionaire,
  loadLatestQuestions,
  submitQuestion,
  toggleQuestionLike,
  updateQuestionLikes,
} from './questionActions';
import {
  getActiveQuestionsSelector,
  getIsQuestionLikedSelector,
  withoutPendingLikes,
  type Question,
} from './questionsState';

runDemoServer();

const WORKSHOP = '6a11c0a57e00000000000002';
/**
 * The member whom `signIn` signs in. A like made by `like` belongs to 6000, somebody else, unless
 * told otherwise.
 */
const INES = 4711;
const SET = 233;

let store = createTestStore();
let itemId = '';

/**
 * `more` is spread last and wins over the defaults: `like(5, { UserId: INES })` is the member's
 * own like.
 */
const like = (id: number, more: object = {}) => ({
  ...{ id, QuestionId: 1, UserId: 6000, active: true, updatedAt: '2027-03-04T08:00:00.000Z' },
  ...more,
});
const question = (id: number, more: object = {}) => ({
  ...{ id, question: `Question ${id}`, visible: true, order: id, QuestionLikes: [] },
  ...{ updatedAt: '2027-03-04T08:00:00.000Z', ...more },
});
const has = (...Questions: object[]) =>
  demo.has({
    questionSets: { [itemId]: { id: SET, ExternalObjectId: SET, state: 'open', Questions } },
  });
const load = (more: object = {}) => store.dispatch(loadLatestQuestions({ itemId, ...more }));
const shown = () => getActiveQuestionsSelector(store.getState(), itemId) as Question[];
const isLiked = () => getIsQuestionLikedSelector(store.getState(), itemId, 1);
const toggle = () => store.dispatch(toggleQuestionLike(itemId, 1));
const questionsAtServer = async () => {
  const { questionSets } = (await demo.state()) as {
    questionSets: Record<string, { Questions: Question[] }>;
  };
  return questionSets[itemId].Questions;
};
/**
 * Looks at the first question only, as pairs of member and `active`; a like counted twice would
 * show as a second pair.
 */
const likesAtServer = async () =>
  (await questionsAtServer())[0].QuestionLikes.map(({ UserId, active }) => [UserId, active]);

beforeEach(async () => {
  store = createTestStore();
  store.dispatch(setEventInfo({ id: WORKSHOP, name: '' }));
  itemId = (await demo.rooms()).stage;
  await signIn();
});

test('a list that is open takes what the moderator changes, and marks what is new', async () => {
  await has(question(1), question(2), question(3, { visible: false }));
  await load({ isFirstRequest: true });
  expect(shown().map(({ id, isNew }) => [id, isNew])).toEqual([
    [1, undefined],
    [2, undefined],
  ]);
  // Question 1 is gone, 2 has another text, order and likes, and 3 has become visible. Only 3 may
  // be marked: a corrected question is not a new one.
  const corrected = question(2, { question: 'Corrected', order: 7, QuestionLikes: [like(5)] });
  await has(corrected, question(3));
  await load();
  // The second load brings nothing that the first did not, and question 3 has to keep its mark all
  // the same.
  await load();
  expect(shown()).toEqual([corrected, expect.objectContaining({ id: 3, isNew: true })]);
  await load({ isFirstRequest: true });
  expect(shown()[1].isNew).toBeUndefined();
});

test.each([true, false])(
  'who asks before the list has come may ask (live room: %s)',
  async (isVirtual) => {
    await has();
    // `null` stands for a list that has not given an id yet, so the set has to be asked for.
    const find = findOpenQuestionaire({ itemId, questionaireId: null, isVirtual });
    expect(await store.dispatch(find)).toBe(SET);
  },
);

test('an answer that was overtaken changes nothing', async () => {
  await has(question(1));
  await demo.misbehave({ path: 'questionSets', late: 300, times: 1 });
  const late = load();
  // Lets the first load reach the server and use up the single delay. It is answered after some
  // 300 ms, while the second one, started after 100, is answered sooner; the late answer has the
  // lower load number and is dropped.
  await new Promise((wait) => setTimeout(wait, 100));
  await has(question(2));
  await load();
  await late;
  expect(shown().map(({ id }) => id)).toEqual([2]);
});

test('a like is given, taken back and given again; a double tap counts once', async () => {
  await has(question(1, { QuestionLikes: [like(5)] }));
  await load();
  for (const active of [true, false, true]) {
    // The second tap finds the first still on its way and returns. If both counted, the like would
    // be back where it was.
    await Promise.all([toggle(), toggle()]);
    expect(isLiked()).toBe(active);
    expect(await likesAtServer()).toEqual([
      [6000, true],
      [INES, active],
    ]);
  }
});

test('who signs in takes back what they liked long ago, not to count twice', async () => {
  await has(question(1, { QuestionLikes: [like(5, { UserId: INES })] }));
  // Loaded while signed out, the list yields no own likes. The toggle after signing in therefore
  // has to find like 5 among the question's likes and change it, instead of creating another.
  store.dispatch(loggedOut());
  await load();
  await signIn();
  await toggle();
  expect(await likesAtServer()).toEqual([[INES, false]]);
});

test.each([
  ['at once', 1],
  ['by the next tap', 2],
])('a like whose answer was lost is found again %s', async (_, lost) => {
  await has(question(1));
  await load();
  await demo.misbehave({ path: 'questionLikes', how: 'loseAnswer', times: 1 });
  // With one loss the like is stored, and reading the set again finds it within the same tap. Here
  // that reading fails too, so the first tap fails; the second looks for a stored like before it
  // sends one.
  if (lost > 1) await demo.misbehave({ path: 'questionSets', how: 'cutConnection', times: 1 });
  for (let tap = 0; tap < lost; tap++) await toggle();
  expect(isLiked()).toBe(true);
  expect(await likesAtServer()).toEqual([[INES, true]]);
});

test.each([
  ['loseAnswer', true],
  ['cutConnection', false],
])('a question is asked once, whatever is lost: %s', async (how, isSent) => {
  await has();
  const ask = () =>
    store.dispatch(submitQuestion({ itemId, questionaireId: SET, question: 'Why?' })).then(
      () => true,
      () => false,
    );
  // With `loseAnswer` the question is stored and found by its text, so the first try succeeds.
  // With `cutConnection` nothing is stored, the first try fails and the second one sends it.
  await demo.misbehave({ path: '/entities/questions', how, times: 1 });
  expect(await ask()).toBe(isSent);
  if (!isSent) await ask();
  expect(await questionsAtServer()).toMatchObject([{ question: 'Why?' }]);
});

test('likes of others only count; those of the own other device fill the heart', async () => {
  await has(question(1), question(2));
  await load();
  const [, untouched] = shown();
  store.dispatch(updateQuestionLikes(itemId, [like(5)]));
  expect(isLiked()).toBe(false);
  for (const active of [true, false]) {
    store.dispatch(updateQuestionLikes(itemId, [like(6, { UserId: INES, active })]));
    expect(isLiked()).toBe(active);
  }
  // The like with id 6 came twice and stands there once, with its last value.
  expect(shown()[0].QuestionLikes.map(({ active }) => active)).toEqual([true, false]);
  // `toBe` asks for the very same object, which lets the memoized row of this question stay as it
  // is.
  expect(shown()[1]).toBe(untouched);
});

test('a like that was under way when the app was closed can be given again', () => {
  // An id left over in `likeIdsRequest` would make `toggleQuestionLike` return at once for that
  // question.
  const stored = { a: { questionaireId: SET, likeIdsRequest: [1] } };
  expect(withoutPendingLikes(stored)).toEqual({ a: { questionaireId: SET } });
});
