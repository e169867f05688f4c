import { createAction, type PayloadActionCreator } from '@reduxjs/toolkit';
import { createRequestTypes } from '../requestTypes';

type Failure<Subject> = { error: string } & (Subject extends object ? Subject : unknown);

/**
 * The action creators of one tracked backend operation. `Answer` is what SUCCESS carries,
 * `Start` what REQUEST carries. FAILURE carries the error and `Subject`, if that is a record.
 */
export type RequestActions<Answer = void, Start = void, Subject = Start> = {
  REQUEST: PayloadActionCreator<Start>;
  SUCCESS: PayloadActionCreator<Answer>;
  FAILURE: PayloadActionCreator<Failure<Subject>>;
};

/** `runRequest` dispatches all three. */
export function createRequestActions<Answer = void, Start = void, Subject = Start>(
  name: string,
): RequestActions<Answer, Start, Subject> {
  const { REQUEST, SUCCESS, FAILURE } = createRequestTypes(name);
  return {
    REQUEST: createAction<Start>(REQUEST),
    SUCCESS: createAction<Answer>(SUCCESS),
    FAILURE: createAction<Failure<Subject>>(FAILURE),
  };
}
