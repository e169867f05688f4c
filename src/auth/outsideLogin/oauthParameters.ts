import { getCurrentEvent, getSocietySettings } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { toBase64Utf8 } from '../../platform/storage/encoding';
import type { OAuthState } from '../authApi';
import { getAuthSettings } from '../authState';

/** What the backend needs to finish an outside login. The order of the fields is fixed. */
export function getOAuthState(state: AppState): OAuthState {
  const { id, name } = getCurrentEvent(state);
  return {
    eventId: id,
    conference: name,
    organization: getAuthSettings(state).externalLoginSettings?.externalPravikLogin ?? '',
    version: 'apiversion3',
    societyId: getSocietySettings(state).parentId || 'legacy',
  };
}

/** Goes into addresses as it is. */
export const encodeState = (state: OAuthState) => toBase64Utf8(JSON.stringify(state));
