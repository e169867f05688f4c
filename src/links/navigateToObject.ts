import { EDIT_PROFILE, OBJECT_KIND } from '../app/constants';
import { isSameId } from '../app/isSameId';
import { NavigationService } from '../app/NavigationService';
import { SCREEN_TYPE } from '../app/screenTypes';
import { store } from '../app/store';
import { getIsAuthenticated, getLoggedUserId } from '../auth/authState';
import { navigateIfLoggedIn } from '../components/buttons/navigateIfLoggedIn';
import { getPageWithKind } from '../content/queries/pages';
import { navigateToScreen } from './navigateToScreen';

/** A content object, or what is known of one: its id at least. */
export type ObjectToOpen = { id?: string | null; kind?: string | null };

export type PersonToOpen = ObjectToOpen & {
  /** The person's account on the backend. */
  pravikId?: number | string | null;
  /** Open that account's profile also when nobody is signed in. */
  forcePravikProfile?: boolean | null;
};

const openDetail = (item: ObjectToOpen) =>
  NavigationService.navigate({ screenName: 'detail', params: { item } });

export function navigateToPerson(person: PersonToOpen): void {
  const { pravikId, forcePravikProfile } = person;
  const state = store.getState();
  if (!forcePravikProfile && !(pravikId && getIsAuthenticated(state))) {
    openDetail(person);
    return;
  }
  const params = { id: pravikId, personLinked: person };
  // Links bring the id as text, databases as a number.
  const isOwn = getIsAuthenticated(state) && isSameId(getLoggedUserId(state), pravikId);
  void navigateIfLoggedIn(
    isOwn
      ? {
          stackName: 'ProfileStack',
          screenName: 'UserDetails',
          params: { ...params, context: EDIT_PROFILE },
        }
      : { screenName: 'UserDetails', params, redirect: true },
  );
}

/** The sponsor has a page of its own, which shows more than its details. */
async function findSponsorPage({ id, kind }: ObjectToOpen) {
  if (kind && kind !== OBJECT_KIND.INSTITUTION) return null;
  const page = await getPageWithKind(SCREEN_TYPE.SPONSOR).catch(() => null);
  return page?.params?.sponsorId === id ? page : null;
}

export async function navigateToObject(item?: PersonToOpen | null): Promise<void> {
  if (!item?.id) return;
  const sponsorPage = await findSponsorPage(item);
  if (sponsorPage) await navigateToScreen({ screenName: sponsorPage.name });
  else if (item.kind === OBJECT_KIND.PERSON) navigateToPerson(item);
  else openDetail(item);
}
