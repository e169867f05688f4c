import { NavigationService } from '../../app/NavigationService';
import type { RouteTarget } from '../../app/routes';

/**
 * Another member's profile, in the given stack or the nearest one. Over a modal screen it opens above
 * that: the way back leads there.
 */
export function getProfileTarget(
  id: number | string | null | undefined,
  stackName?: 'MainStack',
): RouteTarget {
  const target = { screenName: 'UserDetails', params: { id } } as const;
  const isModalInFront = !!NavigationService.getState()?.index;
  if (!isModalInFront) return { ...target, stackName };
  return NavigationService.opensAbove('UserDetails')
    ? target
    : { ...target, stackName: 'PersonalScreenStack' };
}
