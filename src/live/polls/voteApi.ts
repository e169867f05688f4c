import { callApi } from '../../app/requests/callApi';

export type PollOption = { id: number; text?: string | null; order: number };
export type Poll = { id: number; title: string; active: boolean; PollOptions: PollOption[] };

/** The polls of a session or other object. */
export type PollSet = {
  id: number;
  /** The platform's own number for the object; the live channel follows the set by it. */
  ExternalObjectId: number;
  /** Only "open" lets people vote. */
  state: string;
  Polls: Poll[];
  /** By option. */
  votes?: Record<number, number>;
};

export const voteApi = {
  /** Votes are anonymous, also when somebody is signed in. */
  answerPoll: ({ answerId }: { answerId: number }) =>
    callApi({
      apiConfig: {
        method: 'POST',
        url: 'api/entities/pollAnswers',
        data: { PollOptionId: answerId },
      },
    }),
};
