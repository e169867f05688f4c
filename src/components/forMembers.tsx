import { useSelector } from 'react-redux';

import type { Screen } from '../app/routes';
import { getDataOwner } from '../auth/authState';
import { ANY_MEMBER } from '../content/mayOpen';
import { SignedOut } from './people/SignedOut';
import { useHasAccess } from './useHasAccess';

export const useShowsMembers = () => useHasAccess().hasAccessToGroup(ANY_MEMBER);

/** For as long as the screen shows what only members see. */
export function useMemberId(): number | undefined {
  const id = useSelector(getDataOwner);
  return useShowsMembers() ? id : undefined;
}

/** A screen that closes when nobody is signed in. */
export function forMembers(Content: Screen): Screen {
  const ForMembers = (props: object) =>
    useShowsMembers() ? <Content {...props} /> : <SignedOut />;
  return Object.assign(ForMembers, { preload: Content.preload });
}
