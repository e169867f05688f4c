import { AUTH_CONTEXT } from '../app/authSteps';
import { NavigationService } from '../app/NavigationService';
import type { ParamsOf } from '../app/routes';
import { fireCardAnimation } from '../platform/screen/fireCardAnimation';

type AuthStep = ParamsOf<'AuthMainScreen'>;

/** Opens the sign-in at one of its steps. Replaces the step that shows, if it is open already. */
export function openAuthStep(context: AuthStep['context'], more?: Omit<AuthStep, 'context'>): void {
  fireCardAnimation(context === AUTH_CONTEXT.CREATE_ACCOUNT ? 300 : undefined);
  NavigationService.navigate({
    stackName: 'AuthMainScreenStack',
    screenName: 'AuthMainScreen',
    params: { context, ...more },
  });
}
