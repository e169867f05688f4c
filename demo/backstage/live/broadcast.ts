/*
 * The part of a moderator's page that sets how a broadcast looks: its layout, the tabs beside it
 * and who may be shown as presenter. html draws a row of buttons for each, pressed according to
 * the session's present state. A button posts its name and value to the action named by its row,
 * and the action passes the changed fields to changeSession.
 */
import { changeSession } from '../../society/changeSession.ts';
import { findVirtualSession } from '../../society/virtualSessions.ts';
import { escape } from '../section.ts';
import type { LiveSection } from './liveSection.ts';

type Fields = Record<string, any>;

const MODES = [
  ['speakerAndSlides', 'Speaker and slides'],
  ['panelDiscussion', 'Panel discussion'],
];
/**
 * The first of each pair is the name of a field in the session, the second the text on the button.
 */
const TABS = [
  ['showChat', 'Chat'],
  ['showQA', 'Q&A'],
  ['showAttendees', 'Attendees'],
];

const row = (action: string, label: string, buttons: string[]) =>
  `<form method="post" action="${action}" class="row" aria-label="${label}">${buttons.join('')}</form>`;

const button = (name: string, value: string, text: string, isPressed: boolean) =>
  `<button name="${name}" value="${value}" aria-pressed="${isPressed}">${escape(text)}</button>`;

/** How the audience sees a broadcast, and what it may do beside it. */
export const broadcast: LiveSection = {
  title: 'Broadcast',
  html({ state }, { contentId }) {
    const session = findVirtualSession(state, contentId);
    // A session counts as broadcast here only if it has a mode; others get a sentence and no
    // buttons.
    if (!session?.mode) return '<p>This session is not broadcast.</p>';
    const speakers: Fields[] = session.VirtualEventUsers;
    const modes = MODES.map(([mode, text]) => button('mode', mode!, text!, session.mode === mode));
    const tabs = TABS.map(([tab, text]) => button('tab', tab!, text!, !!session[tab!]));
    const presenters = speakers.map(({ UserId, User, isActive }) =>
      button('presenter', String(UserId), `${User.firstName} ${User.lastName}`, !!isActive),
    );
    return `${row('mode', 'Layout', modes)}<h3>Tabs</h3>${row('tab', 'Tabs', tabs)}
<h3>May be shown as presenter</h3>${row('presenter', 'Presenters', presenters)}`;
  },
  actions: {
    mode: (demo, { contentId }, { mode }) => changeSession(demo, contentId, { mode }),
    tab(demo, { contentId }, { tab = '' }) {
      // The name becomes a key of the change below, so only the known tabs are let through;
      // otherwise a request could overwrite other fields of the session.
      if (!TABS.some(([known]) => known === tab)) return;
      // The new value is the opposite of the stored one, not something the button sends. A field
      // that was never set counts as hidden, so the first press shows the tab.
      const isShown = !!findVirtualSession(demo.state, contentId)?.[tab];
      changeSession(demo, contentId, { [tab]: !isShown });
    },
    presenter(demo, { contentId }, { presenter }) {
      const speakers: Fields[] = findVirtualSession(demo.state, contentId)?.VirtualEventUsers ?? [];
      // Builds a new list with a changed copy of one speaker and leaves the stored objects alone.
      // The form sends text, hence String; an id that nobody has leaves everyone as they were.
      const VirtualEventUsers = speakers.map((one) =>
        String(one.UserId) === presenter ? { ...one, isActive: !one.isActive } : one,
      );
      changeSession(demo, contentId, { VirtualEventUsers });
    },
  },
};
