import { askForNotifications, showNotification } from './browserNotification';
import type { LocalReminder, OpenedReminder, Reminders } from './reminders';
import { changeWaiting, getWaiting, type WaitingReminder } from './waitingReminders';

export type { LocalReminder, OpenedReminder, Reminders };

/** One that the sleeping computer or the closed page missed by more is of no use any more. */
const LATEST = 10 * 60_000;
/** Longer timers run out at once. */
const LONGEST_TIMER = 2 ** 31 - 1;

let onOpened: ((reminder: OpenedReminder) => void) | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

type Waiting = Map<string, WaitingReminder>;

const change = async (edit: (waiting: Waiting) => void) => setTimer(await changeWaiting(edit));

function setTimer(waiting: Waiting): void {
  clearTimeout(timer);
  if (!onOpened || !waiting.size) return;
  const next = Math.min(...[...waiting.values()].map(({ time }) => time)) - Date.now();
  timer = setTimeout(() => void change(ring), Math.min(Math.max(next, 0), LONGEST_TIMER));
}

function ring(waiting: Waiting): void {
  const now = Date.now();
  for (const reminder of [...waiting.values()]) {
    if (reminder.time > now) continue;
    waiting.delete(reminder.id);
    if (now - reminder.time < LATEST) show(reminder);
  }
}

/** The app itself shows what comes while it is seen, and what the browser may not show. */
function show({ id, text, data }: WaitingReminder): void {
  const open = (isInFront: boolean) => onOpened?.({ id, text, data, isInFront });
  const isSeen = document.visibilityState === 'visible';
  if (isSeen || !showNotification(id, text, () => open(false))) open(true);
}

/** They ring while the page is open. */
export const reminders: Reminders = {
  schedule({ date, ...reminder }) {
    void change((waiting) => waiting.set(reminder.id, { ...reminder, time: date.getTime() }));
    askForNotifications().catch(() => undefined);
  },
  cancel: (id) => void change((waiting) => waiting.delete(id)),
  cancelAll: () => void change((waiting) => waiting.clear()),
  getWaiting: async () => [...(await getWaiting()).values()],
  mayBeLate: async () => false,
  allowAlarms: () => undefined,
  listen(listener) {
    onOpened = listener;
    void getWaiting().then(setTimer);
    return () => {
      onOpened = undefined;
      clearTimeout(timer);
    };
  },
};
