import { useState } from 'react';

import { translate } from '../../app/texts/TranslationService';
import type { RequestStatus } from '../authState';

/** Records, pages, and the name of the status that servers send when they have nothing to say. */
const FOR_MACHINES =
  /^\s*[{<[]|^(Bad Request|Forbidden|Not Found|Too Many Requests|Internal Server Error|Bad Gateway|Service Unavailable|Gateway Time-?out)$/;

/** What servers and networks say of a failure is not always meant for people. */
export const requestError = ({ error }: RequestStatus): string =>
  FOR_MACHINES.test(error) ? translate('apiErrorMessage') : error;

/** The same for the tries of one visit: the store also knows those of earlier ones. */
export function useOwnError(request: RequestStatus) {
  const [hasTried, setHasTried] = useState(false);
  return { error: hasTried ? requestError(request) : '', onTry: () => setHasTried(true) };
}
