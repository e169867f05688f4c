import { NavigationService } from './NavigationService';
import type { ParamsOf } from './routes';
import { removeData } from './storage/storage';
import { GO_TO_AFTER_LOGIN } from './storage/storageKeys';

type Options = {
  params?: ParamsOf<'AuthMainScreen'>;
  /** Afterwards the stored screen opens. Else the one that an earlier sign-in was for is forgotten. */
  keepsWanted?: boolean;
};

/** For whatever needs an account. Who is signing in already stays at their step. */
export function openSignIn({ params, keepsWanted = false }: Options = {}): void {
  if (NavigationService.getCurrentRouteName() === 'AuthMainScreen') return;
  if (!keepsWanted) void removeData(GO_TO_AFTER_LOGIN);
  NavigationService.navigate({
    stackName: 'AuthMainScreenStack',
    screenName: 'AuthMainScreen',
    params,
  });
}
