import type { Screens } from '../app/routes';
import type { Conversation } from '../components/people/ConversationListItem';
import type { PageScreens } from '../content/pageScreens';

declare module '../app/routes' {
  interface Routes {
    TopicalChat: { title?: string };
    GroupChat: {
      conversation: Conversation;
      title?: string;
      shouldLeaveRoomOnUnmount?: boolean;
    };
    /** `jid` is the other one's chat address. */
    PrivateChat: { conversation: Conversation & { id?: number | string; jid?: string | null } };
    MyConversations: { zoZivuzureContext?: boolean };
  }
}

export const screens: Screens = {};

export const pages: PageScreens = {};
