import type { Screens } from '../app/routes';

declare module '../app/routes' {
  interface Routes {
    AppointmentDetails: {
      appointment?: { id?: string | number | null };
      hasBackButton?: boolean;
      notificationId?: string | number;
    };
  }
}

export const screens: Screens = {};
