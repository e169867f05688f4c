import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { callForAnswer } from '../../app/requests/callApi';
import type { RequestConfig } from '../../app/requests/httpClient';

type Request<Answer> = {
  loading: boolean;
  /** The last good answer; a failure leaves it. */
  data?: Answer;
  /** Until the next good answer. */
  error?: unknown;
};

/**
 * What one component loads for itself: `initialConfig` at once and whenever its content changes,
 * unless it is `lazy`. Against races: of overlapping requests the newest counts.
 */
export function useApiRequest<Answer>(
  initialConfig?: RequestConfig,
  { lazy = !initialConfig }: { lazy?: boolean } = {},
) {
  const [request, setRequest] = useState<Request<Answer>>({ loading: !lazy });
  const newest = useRef(0);
  const initial = useRef(initialConfig);
  useEffect(() => {
    initial.current = initialConfig;
  });
  const requestData = useCallback(
    async (apiConfig = initial.current, needsAuthenticatedUser = false) => {
      if (!apiConfig) return;
      const number = ++newest.current;
      const change = (changes: (known: Request<Answer>) => Request<Answer>) => {
        if (number === newest.current) setRequest(changes);
      };
      change((known) => ({ ...known, loading: true }));
      try {
        const restrictions = { needsAuthenticatedUser };
        const data = await callForAnswer<Answer>({ apiConfig, restrictions, hideAlert: true });
        change(() => ({ loading: false, data }));
      } catch (error) {
        change(({ data }) => ({ loading: false, data, error }));
      }
    },
    [],
  );
  const requestFirst = useEffectEvent(() => void requestData());
  const content = JSON.stringify(initialConfig);
  useEffect(() => {
    if (!lazy) requestFirst();
  }, [lazy, content]);
  return [request, requestData] as const;
}
