import { useSelector } from 'react-redux';

import { useRouteParams } from '../app/hooks/useRouteParams';
import type { Screen } from '../app/routes';
import { getDataOwner } from '../auth/authState';
import { ANY_MEMBER, type Lock } from '../content/mayOpen';
import { SignedOut } from './people/SignedOut';
import { useHasAccess } from './useHasAccess';

export const useShowsMembers = () => useHasAccess().hasAccessToGroup(ANY_MEMBER);

/** For as long as the screen shows what only members see. */
export function useMemberId(): number | undefined {
  const id = useSelector(getDataOwner);
  return useShowsMembers() ? id : undefined;
}

function closing(Content: Screen, useIsOpen: () => boolean): Screen {
  const Closing = (props: object) => (useIsOpen() ? <Content {...props} /> : <SignedOut />);
  return Object.assign(Closing, { preload: Content.preload });
}

/** A screen that closes when nobody is signed in. */
export const forMembers = (Content: Screen) => closing(Content, useShowsMembers);

/** Of a screen that may lie behind a closed tile. */
export type OfTile = { accessRestrictions?: Lock };

function useIsTileOpen(): boolean {
  const { accessRestrictions } = useRouteParams() as OfTile;
  return useHasAccess().hasAccessToGroup(accessRestrictions);
}

/** A screen that closes when its tile does. */
export const behindTile = (Content: Screen) => closing(Content, useIsTileOpen);
