/*
 * Takes questions for a session and the likes on them. A like goes to one reader as the answer and
 * to the others as a message in state.liveMessages. likeQuestion makes a like, and
 * toggleQuestionLike switches an existing one on or off.
 */
import { json, problem, type Handler } from '../answer.ts';
import { ask, findQuestion, findQuestionSet, like, likeMessage } from '../society/questions.ts';

const none = problem(404, 'There is no such question');

/** Only what the moderator shows can be liked. */
export const questionAnswers: Record<string, Handler> = {
  loadLatestQuestions: ({ path }, state) => {
    const set = findQuestionSet(state, path.contentId);
    return json(set ? [set] : []);
  },
  askQuestion: ({ body }, { questionSets }) => {
    const set = Object.values(questionSets).find(({ id }) => id === body.QuestionSetId);
    // Also refuses a set that does not exist, with the same 409 as a closed one.
    if (set?.state !== 'open') return problem(409, 'This session takes no questions');
    return json(ask(set, body.question));
  },
  likeQuestion: ({ body }, state) => {
    const found = findQuestion(state, body.QuestionId);
    // A hidden question gets the same answer as an unknown one, so nobody learns that it is there.
    if (!found?.question.visible) return none;
    const { questionLike, message } = like(found, body as { active: boolean });
    state.liveMessages.push(message);
    return json(questionLike);
  },
  toggleQuestionLike: ({ path, body }, state) => {
    const found = findQuestion(state, body.QuestionId);
    const known = found?.question.QuestionLikes.find(({ id }) => id === Number(path.id));
    if (!found || !known) return none;
    // Changes the stored like in place, and before likeMessage is called, so the message is built
    // from its new state.
    Object.assign(known, { active: body.active, updatedAt: new Date().toISOString() });
    state.liveMessages.push(likeMessage(found.set, known));
    return json(known);
  },
};
