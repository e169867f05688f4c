import { useState } from 'react';

import { translate } from '../../app/texts/TranslationService';
import type { RequestStatus } from '../authState';

/** What servers and networks say of a failure is not always meant for people. */
export const requestError = ({ error }: RequestStatus): string =>
  /^\s*[{<[]/.test(error) ? translate('apiErrorMessage') : error;

/** The same for the tries of one visit: the store also knows those of earlier ones. */
export function useOwnError(request: RequestStatus) {
  const [hasTried, setHasTried] = useState(false);
  return { error: hasTried ? requestError(request) : '', onTry: () => setHasTried(true) };
}
