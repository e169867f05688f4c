/*
 * Gathers the requests for question sets, questions and likes, which all go out through
 * `callForAnswer`. The answer types are only declared here; `loadSet` in the actions tests that
 * the sets are a list before it takes the first.
 */
import { callForAnswer } from '../../app/requests/callApi';
import type { Question, QuestionLike } from './questionsState';

export type QuestionSet = {
  /**
   * Known as `questionaireId` in the store and the actions, and sent as `QuestionSetId` with a new
   * question.
   */
  id: number;
  ExternalObjectId: number;
  /** "closed", or something else. */
  state: string;
  Questions: Question[];
};

/**
 * `active` false takes a like back. `UserId` is left out when nobody is signed in.
 */
type Like = { active: boolean; QuestionId: number; UserId?: number };
type Asked = { questionaireId: number; question: string; anonymously: boolean };

const LIKES = 'api/entities/questionLikes';

/** What members ask the speakers of a session. */
export const askApi = {
  loadLatestQuestions: ({
    eventId,
    itemId,
    hideAlert,
  }: {
    eventId: string;
    itemId: string;
    hideAlert?: boolean;
  }) =>
    callForAnswer<QuestionSet[]>({
      apiConfig: { url: `api/entities/questionSets/externalObject/${eventId}/${itemId}` },
      hideAlert,
    }),
  /** An anonymous one goes out without the member's token. */
  askQuestion: ({ questionaireId, question, anonymously }: Asked) =>
    callForAnswer<Question>({
      apiConfig: {
        method: 'POST',
        url: 'api/entities/questions',
        data: { QuestionSetId: questionaireId, question },
      },
      restrictions: { needsAuthenticatedUser: !anonymously },
      customErrorHandler: true,
    }),
  // Creates a new like. One that exists is changed by its id through `toggleQuestionLike`, so that
  // it does not count twice.
  likeQuestion: ({ data }: { data: Like }) =>
    callForAnswer<QuestionLike>({ apiConfig: { method: 'POST', url: LIKES, data } }),
  toggleQuestionLike: ({ questionLikeId, data }: { questionLikeId: number; data: Like }) =>
    callForAnswer<QuestionLike>({
      apiConfig: { method: 'PUT', url: `${LIKES}/${questionLikeId}`, data },
    }),
};
