import { useCallback, useRef, useState } from 'react';

import { callApi } from '../../app/requests/callApi';
import type { RequestConfig } from '../../app/requests/httpClient';

type Request<Answer> = {
  loading: boolean;
  /** The last good answer; a failure leaves it. */
  data?: Answer;
  /** Until the next good answer. */
  error?: unknown;
};

/**
 * What one component loads for itself. Against races: of overlapping requests the newest counts.
 */
export function useApiRequest<Answer>() {
  const [request, setRequest] = useState<Request<Answer>>({ loading: false });
  const newest = useRef(0);
  const requestData = useCallback(
    async (apiConfig: RequestConfig, needsAuthenticatedUser = false) => {
      const number = ++newest.current;
      const change = (changes: (known: Request<Answer>) => Request<Answer>) => {
        if (number === newest.current) setRequest(changes);
      };
      change((known) => ({ ...known, loading: true }));
      try {
        const restrictions = { needsAuthenticatedUser };
        const data = await callApi<Answer>({ apiConfig, restrictions, hideAlert: true });
        change(() => ({ loading: false, data }));
      } catch (error) {
        change(({ data }) => ({ loading: false, data, error }));
      }
    },
    [],
  );
  return [request, requestData] as const;
}
