import { ErrorService } from '../ErrorService';
import type { AppThunk } from '../store';
import { failureText } from './failureText';
import type { RequestActions } from './requestActions';

type Options = {
  /** For requests whose failures nobody has reported yet: `callApi` reports its own. */
  report?: boolean;
};

/** `start` goes with REQUEST, and with FAILURE if it is a record. */
type OptionsWith<Start> = Start extends void ? [Options?] : [Options & { start: Start }];

/**
 * Dispatches the operation's REQUEST, then SUCCESS with what `ask` answers, or FAILURE.
 * Answers what `ask` did, or nothing after a failure.
 */
export function runRequest<Answer, Start>(
  actions: RequestActions<Answer, Start>,
  ask: () => Promise<Answer>,
  ...[options = {}]: OptionsWith<Start>
): AppThunk<Promise<Answer | undefined>> {
  const { REQUEST, SUCCESS, FAILURE } = actions as unknown as RequestActions<unknown, unknown>;
  const { start, report }: Options & { start?: unknown } = options;
  return async (dispatch) => {
    dispatch(REQUEST(start));
    try {
      const answer = await ask();
      // An answer that its slice cannot read has failed too.
      dispatch(SUCCESS(answer));
      return answer;
    } catch (error) {
      if (report) ErrorService.handleApiError({ error });
      const subject = typeof start === 'object' ? start : undefined;
      dispatch(FAILURE({ ...subject, error: failureText(error) }));
      return undefined;
    }
  };
}
