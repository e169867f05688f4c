import { keyValueStore } from '../storage/keyValueStore';
import type { LocalReminder } from './reminders';

export type WaitingReminder = Omit<LocalReminder, 'date'> & { time: number };
type Waiting = Map<string, WaitingReminder>;

const KEY = 'SCHEDULED_REMINDERS';

let saving: ReturnType<typeof setTimeout> | undefined;
let reading: Promise<Waiting> | undefined;

async function read(): Promise<Waiting> {
  const stored: WaitingReminder[] = JSON.parse((await keyValueStore.get(KEY)) ?? '[]');
  return new Map(stored.map((reminder) => [reminder.id, reminder]));
}

/** By their ids. They outlive the app. */
export const getWaiting = () => (reading ??= read().catch((): Waiting => new Map()));

function save(waiting: Waiting): void {
  saving = undefined;
  // Without room they ring as long as the app is open.
  keyValueStore.set(KEY, JSON.stringify([...waiting.values()])).catch(() => undefined);
}

export async function changeWaiting(edit: (waiting: Waiting) => void): Promise<Waiting> {
  const waiting = await getWaiting();
  edit(waiting);
  // An update may move hundreds at once.
  saving ??= setTimeout(() => save(waiting), 0);
  return waiting;
}
