/*
 * Decides what stands in for a member's profile while it loads, fails or turns out to be gone. The
 * id comes from the route or from props; without one there is nobody to show. `Loaded` fetches the
 * profile and passes it on once there is enough to show, and otherwise falls back to a spinner, a
 * message or an offer to reload.
 */
import { useSelector } from 'react-redux';

import { EDIT_PROFILE } from '../../app/constants';
import { useRetry } from '../../app/hooks/useRetry';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import type { ParamsOf } from '../../app/routes';
import { translate } from '../../app/texts/TranslationService';
import { getLoggedUserId } from '../../auth/authState';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { Palette } from '../../components/theme/palette';
import type { UserId } from '../../profile/usersApi';
import { ACCOUNT_GONE } from '../usersState';
import { UserProfile } from './UserProfile';
import { useViewedProfile } from './useViewedProfile';

type Params = Partial<ParamsOf<'UserDetails'>>;

/** Another member's profile, or the own one as others see it. */
export function UserDetails(props: Params) {
  // Props come last and so win over the route's parameters, which lets another screen embed this
  // with an id of its own.
  const params = { ...useRouteParams<'UserDetails'>(), ...props };
  // Part of the key below: when another member signs in, or another id is shown, React mounts
  // `Loaded` afresh and drops the state it held.
  const ownId = useSelector(getLoggedUserId);
  const { id } = params;
  // What one member may see is never left for the next one.
  return (
    <Container backgroundColor={Palette.WHITE}>
      {id ? <Loaded key={`${ownId} ${id}`} {...params} id={id} /> : <Nobody />}
    </Container>
  );
}

function Loaded({ id, personLinked, context }: Params & { id: UserId }) {
  const { user, isFriendshipKnown, error, reload } = useViewedProfile(id);
  // An account that is gone won't come back by asking again, so that error is left out of the
  // retry.
  useRetry(!!error && error !== ACCOUNT_GONE, reload);
  // The own profile is shown as soon as there is a user, since no friendship is needed for it. For
  // others, a user whose friendship is still loading is shown too, but not one whose friendship
  // failed to load.
  const isOwn = context === EDIT_PROFILE;
  // Without knowing how both stand, nothing could be offered.
  if (user && (isOwn || isFriendshipKnown || !error)) {
    return (
      <UserProfile
        user={user}
        userId={id}
        isFriendshipKnown={isFriendshipKnown}
        personLinked={personLinked}
        isOwn={isOwn}
      />
    );
  }
  // Has to be checked before the general error, which would offer to reload.
  if (error === ACCOUNT_GONE) return <Nobody />;
  return error ? <NotLoaded onRefresh={reload} /> : <ActivityIndicator />;
}

const Nobody = () => (
  <EmptyView
    iconName="account-off-outline"
    title={translate('profileGoneMessage')}
    showTapToRefresh={false}
  />
);
