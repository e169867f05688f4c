import type { Screens } from '../app/routes';

type Session = { itemId: string; itemTitle?: string; itemStart?: string; itemEnd?: string };

declare module '../app/routes' {
  interface Routes {
    ModeratedSession: Session & { sessionParams?: object };
    RoundTable: Session;
    Captions: { itemId: string; itemName?: string };
    ViewRecording: {
      itemId: string;
      itemTitle?: string;
      item?: object;
      onDemandLink?: string;
      onDemandLinkScreen?: string;
      showChat?: boolean;
      sessionParams?: object;
    };
    AskQuestion: { itemId: string; questionaireId: number | string };
    VirtualRoom: {
      title?: string;
      participant?: object;
      appointmentReference?: string;
      appointmentId?: number | string;
      isHost?: boolean;
    };
  }
}

export const screens: Screens = {};
