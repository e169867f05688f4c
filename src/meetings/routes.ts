import type { Screens } from '../app/routes';
import { later } from '../components/later';

declare module '../app/routes' {
  interface Routes {
    AppointmentDetails: {
      /** What the opener knows of it: at least one of its ids. */
      appointment?: { id?: string | null; pravikId?: string | number | null };
      hasBackButton?: boolean;
      notificationId?: string | number;
    };
  }
}

export const screens: Screens = {
  AppointmentDetails: later(
    async () => (await import('./details/AppointmentDetails')).AppointmentDetails,
  ),
};
