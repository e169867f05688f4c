import { AUTH_CONTEXT } from '../app/authSteps';
import { SIGNIN } from '../app/constants';
import { NavigationService } from '../app/NavigationService';
import type { ParamsOf } from '../app/routes';
import type { OpenScreen } from '../app/screenInFront';
import { fireCardAnimation } from '../platform/screen/fireCardAnimation';

type AuthStep = ParamsOf<'AuthMainScreen'>;

const targetOf = (params: AuthStep) => ({
  stackName: 'AuthMainScreenStack' as const,
  screenName: 'AuthMainScreen' as const,
  params,
});

const animate = (context: AuthStep['context']) =>
  fireCardAnimation(context === AUTH_CONTEXT.CREATE_ACCOUNT ? 300 : undefined);

/** Opens the sign-in at one of its steps. Replaces the step that shows, if it is open already. */
export function openAuthStep(context: AuthStep['context'], more?: Omit<AuthStep, 'context'>): void {
  animate(context);
  NavigationService.navigate(targetOf({ context, ...more }));
}

/** The same after an answer: in the sign-in that has waited for it, else over the screen that has. */
export function openNextAuthStep(
  screen: OpenScreen,
  context: AuthStep['context'],
  more?: Omit<AuthStep, 'context'>,
): void {
  const params = { context, ...more };
  if (screen.name !== 'AuthMainScreen') return screen.openNext(targetOf(params));
  animate(context);
  screen.change(params);
}

/** The step at which a member completes their profile. */
export const openProfileStep = () =>
  NavigationService.navigate({
    stackName: 'AuthMainScreenStack',
    screenName: 'ProfileEdit',
    params: { context: SIGNIN },
  });
