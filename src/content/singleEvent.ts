import { SINGLE_EVENT } from '../app/build/properties';
import { getInstalledEventIds, getSocietyData } from '../app/selectors';
import type { AppState } from '../app/store';
import { TILE_TYPE } from '../app/tiles';
import { getInstallEventWithoutSigning, getDataOwner } from '../auth/authState';
import type { SocietyGridEntry } from '../society/societyState';

/** The event of an app for one event: the society's entry for it, else the one that came along. */
export function getSingleEvent(state: AppState): SocietyGridEntry {
  const listed = getSocietyData(state).find(
    ({ type, parent }) => type === TILE_TYPE.EVENT && parent === 'parent',
  );
  return listed?.id ? listed : 'id' in SINGLE_EVENT ? SINGLE_EVENT : NO_EVENT;
}

const NO_EVENT: SocietyGridEntry = {};

export const getIsSingleEventInstalled = (state: AppState) =>
  getInstalledEventIds(state).includes(getSingleEvent(state).id ?? '');

export function getNeedsSignIn(state: AppState): boolean {
  const { attendingOnly, pravikOnly } = getSingleEvent(state);
  const isLimited = Boolean(attendingOnly || pravikOnly);
  // Whose sign-in has run out has been let in before, and goes on with what the device has.
  const isKnown = getDataOwner(state) !== undefined;
  return isLimited && !isKnown && !getInstallEventWithoutSigning(state);
}
