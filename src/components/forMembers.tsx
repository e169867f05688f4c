import { useIsFocused } from '@react-navigation/native';
import { useSelector } from 'react-redux';

import type { Screen } from '../app/routes';
import { getDataOwner, getSignIn } from '../auth/authState';
import { SignedOut } from './people/SignedOut';

/**
 * Whether the screen shows what only members see. A sign-in that has run out opens above it: until
 * somebody comes back from there, the screen stays as it is, with all that was typed.
 */
export function useShowsMembers(): boolean {
  const signIn = useSelector(getSignIn);
  const isFocused = useIsFocused();
  return signIn === 'member' || (signIn === 'expired' && !isFocused);
}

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
