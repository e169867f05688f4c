/*
 * Adds the sign-in and account deletion screens to the app's route table, with the parameters each
 * one takes, and pairs every name with a loader. The imports of types vanish at run time, and the
 * screens' own modules are imported only when their loaders run.
 */
import type { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/authSteps';
import type { Screens } from '../app/routes';
import type { SocietyGridEntry } from '../society/societyState';
import { later } from '../components/later';

/**
 * The union of a table's values: `{ A: 'x', B: 'y' }` gives `'x' | 'y'`.
 */
type ValueOf<Table> = Table[keyof Table];

/**
 * Merges into the `Routes` interface declared there, so a new screen needs an entry both here and
 * in `screens`.
 */
declare module '../app/routes' {
  interface Routes {
    AuthMainScreen: {
      /** The step to show; the first one when empty. */
      context?: ValueOf<typeof AUTH_CONTEXT>;
      type?: ValueOf<typeof AUTH_CONFIRMATION_CONTEXT>;
      event?: SocietyGridEntry;
      email?: string;
      fullName?: string;
      firstName?: string;
      lastName?: string;
      token?: string;
      isPublic?: boolean;
      isPasswordContext?: boolean;
      onPasswordCompleted?: () => void;
      onRequirementsCompleted?: () => void;
      pageAccessSignInRequired?: boolean;
      imageToCrop?: { uri: string; fileName?: string; type?: string };
      externalLoginSettings?: object;
    };
    SingleEventRestriction: NoParams;
    ProfileDeleteAccount: NoParams;
  }
}

export const screens: Screens = {
  AuthMainScreen: later(async () => (await import('./steps/MainScreen')).MainScreen),
  SingleEventRestriction: later(
    async () => (await import('./steps/SingleEventRestriction')).SingleEventRestriction,
  ),
  ProfileDeleteAccount: later(async () => (await import('./deletion/DeleteAccount')).DeleteAccount),
};
