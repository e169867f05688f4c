import { getSignIn } from '../auth/authState';
import { showAlert } from '../platform/dialogs/dialog';
import { NavigationService } from './NavigationService';
import type { ParamsOf } from './routes';
import { removeData } from './storage/storage';
import { GO_TO_AFTER_LOGIN } from './storage/storageKeys';
import { store } from './store';
import { translate } from './texts/TranslationService';
import { awaitTurn } from './turns/turns';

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

/** For a sign-in that has run out. It may do so in the middle of a sentence, or in a live room. */
export function askToSignInAgain(): void {
  const end = awaitTurn({
    kind: 'endedSignIn',
    onTurn: () => {
      end();
      if (getSignIn(store.getState()) !== 'expired') return;
      openSignIn();
      showAlert(translate('tokenExpiredTitle'), translate('tokenExpiredSubtitle'));
    },
  });
}
