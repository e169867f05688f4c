import { NavigationService } from './NavigationService';

/** For whatever needs an account. Who is signing in already stays at their step. */
export function openSignIn(): void {
  if (NavigationService.getCurrentRouteName() === 'AuthMainScreen') return;
  NavigationService.navigate({ stackName: 'AuthMainScreenStack', screenName: 'AuthMainScreen' });
}
