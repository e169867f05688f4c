/*
 * Ties the chat's route names to their screens and declares the params each route takes. The
 * declaration merges into the `Routes` interface of the app's routes module, so the types live
 * there while the chat keeps its own part of them. Each screen module is named in a dynamic import
 * inside a function, so loading this table doesn't load the screens.
 */
import type { Screens } from '../app/routes';
import { SCREEN_TYPE } from '../app/screenTypes';
import { behindTile, forMembers, type OfTile } from '../components/forMembers';
import { later } from '../components/later';
import type { Conversation } from '../components/people/ConversationListItem';
import type { PageScreens } from '../content/pages/pageScreens';
import type { RoomObject } from './talkState';

/** `roomId` is the id of the content object or topic; the room itself need not exist yet. */
type RoomParam = Omit<Conversation, 'externalObject'> & {
  roomId?: string;
  externalObject?: RoomObject | null;
};

declare module '../app/routes' {
  interface Routes {
    TopicalChat: OfTile & { title?: string };
    GroupChat: {
      conversation: RoomParam;
      title?: string;
      shouldLeaveRoomOnUnmount?: boolean;
    };
    PrivateChat: {
      /** `id` is the other one's user id. */
      conversation: Conversation & { id?: number | string; jid?: string | null };
      title?: string;
    };
    MyConversations: { zoZivuzureContext?: boolean };
  }
}

/**
 * Shared by the route and the page, so that both open the same component.
 */
const loadConversations = async () =>
  (await import('./conversations/MyConversations')).MyConversations;

export const screens: Screens = {
  PrivateChat: forMembers(
    later(async () => (await import('./privateChat/PrivateChat')).PrivateChat),
  ),
  GroupChat: forMembers(
    later(async () => (await import('./rooms/GroupChatScreen')).GroupChatScreen),
  ),
  TopicalChat: behindTile(later(async () => (await import('./rooms/TopicalChat')).TopicalChat)),
  MyConversations: forMembers(later(loadConversations)),
};

export const pages: PageScreens = {
  [SCREEN_TYPE.MY_CONVERSATIONS]: {
    screen: forMembers(later(loadConversations)),
    // The page passes nothing on, so `zoZivuzureContext` isn't set from here.
    props: () => ({}),
  },
};
