import { eachMinute } from '../device/eachMinute';
import { askForNotifications, showNotification } from './browserNotification';
import type { LocalReminder, OpenedReminder, Reminders } from './reminders';
import { changeWaiting, getWaiting, type WaitingReminder } from './waitingReminders';

export type { LocalReminder, OpenedReminder, Reminders };

/** One that the sleeping computer or the closed page missed by more is of no use any more. */
const LATEST = 10 * 60_000;

let onOpened: ((reminder: OpenedReminder) => void) | undefined;

function ring(waiting: Map<string, WaitingReminder>): void {
  const now = Date.now();
  for (const reminder of [...waiting.values()]) {
    if (reminder.time > now) continue;
    waiting.delete(reminder.id);
    if (now - reminder.time < LATEST) show(reminder);
  }
}

/** Looking each minute, it needs no timer that a sleeping computer would stop. */
async function ringDue(): Promise<void> {
  const waiting = await getWaiting();
  if ([...waiting.values()].some(({ time }) => time <= Date.now())) await changeWaiting(ring);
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
    void changeWaiting((waiting) =>
      waiting.set(reminder.id, { ...reminder, time: date.getTime() }),
    );
    askForNotifications().catch(() => undefined);
  },
  cancel: (id) => void changeWaiting((waiting) => waiting.delete(id)),
  cancelAll: () => void changeWaiting((waiting) => waiting.clear()),
  getWaiting: async () => [...(await getWaiting()).values()],
  mayBeLate: async () => false,
  allowAlarms: () => undefined,
  listen(listener) {
    onOpened = listener;
    const stop = eachMinute(() => void ringDue());
    void ringDue();
    return () => {
      onOpened = undefined;
      stop();
    };
  },
};
