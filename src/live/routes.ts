/*
 * Registers the params of the live screens with the app and supplies their components. The
 * parameter types are merged into the shared `Routes` interface, while `screens` gives a component
 * for each of the same names. Every one is handed to `later` with a dynamic import, so the modules
 * behind the screens are not imported along with this table.
 */
import type { Screens } from '../app/routes';
import { forMembers } from '../components/forMembers';
import { later } from '../components/later';

/** Of a content object, whose fields may be null. */
type Session = {
  itemId: string;
  itemTitle?: string | null;
  itemStart?: string | null;
  itemEnd?: string | null;
};

/**
 * This merges with the interface declared there, so the path must keep resolving to that same
 * module.
 */
declare module '../app/routes' {
  interface Routes {
    ModeratedSession: Session & { sessionParams?: object | null };
    RoundTable: Session;
    Captions: { itemId: string; itemName?: string };
    ViewRecording: {
      itemId: string;
      itemTitle?: string | null;
      item?: object;
      onDemandLink?: string | null;
      onDemandLinkScreen?: string | null;
      sessionParams?: object | null;
    };
    AskQuestion: { itemId: string; questionaireId: number };
    VirtualRoom: {
      title?: string;
      participant?: object;
      appointmentReference?: string;
      appointmentId?: number | string;
      isHost?: boolean;
    };
  }
}

/**
 * Two of the five go through `forMembers` as well; the wrapper stands outside `later`, around the
 * component that loads late.
 */
export const screens: Screens = {
  VirtualRoom: forMembers(later(async () => (await import('./meeting/VirtualRoom')).VirtualRoom)),
  ModeratedSession: later(
    async () => (await import('./broadcast/ModeratedSession')).ModeratedSession,
  ),
  RoundTable: forMembers(later(async () => (await import('./roundTable/RoundTable')).RoundTable)),
  AskQuestion: later(
    async () => (await import('./questions/AskQuestionContainer')).AskQuestionContainer,
  ),
  Captions: later(async () => (await import('./captions/CaptionsScreen')).CaptionsScreen),
  ViewRecording: later(
    async () => (await import('./recording/ViewRecordingScreen')).ViewRecordingScreen,
  ),
};
