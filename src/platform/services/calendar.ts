import {
  ExpoCalendarEvent,
  getCalendarPermissions,
  getCalendars,
  getDefaultCalendarSync,
  requestCalendarPermissions,
  EntityTypes,
} from 'expo-calendar';
import { Platform } from 'react-native';

export type CalendarEntry = {
  /** What it stands for. */
  itemId: string;
  title: string;
  startDate: Date;
  endDate: Date;
  notes: string;
  location?: string;
};

export type DeviceCalendar = {
  /** Asks the user once. */
  hasAccess(): Promise<boolean>;
  /** Answers the entry's id; null when there is none to come back to. */
  add(entry: CalendarEntry): Promise<string | null>;
  /** Answers whether the entry is still there. */
  change(id: string, entry: CalendarEntry): Promise<boolean>;
  remove(id: string): Promise<void>;
};

/** iOS does not mark the primary calendar, but hands it out. */
async function findCalendar() {
  const calendars =
    Platform.OS === 'ios' ? [getDefaultCalendarSync()] : await getCalendars(EntityTypes.EVENT);
  return calendars.find(
    ({ allowsModifications, isPrimary }) =>
      allowsModifications && (isPrimary || Platform.OS === 'ios'),
  );
}

/** The user may have deleted it in the calendar. */
const findEntry = (id: string) => ExpoCalendarEvent.get(id).catch(() => undefined);

export const calendar: DeviceCalendar = {
  async hasAccess() {
    const { status } = await getCalendarPermissions();
    if (status !== 'undetermined') return status === 'granted';
    return (await requestCalendarPermissions()).status === 'granted';
  },
  async add({ itemId: _, ...details }) {
    const found = await findCalendar();
    return (await found?.createEvent(details))?.id ?? null;
  },
  async change(id, { itemId: _, ...details }) {
    const known = await findEntry(id);
    await known?.update(details);
    return !!known;
  },
  async remove(id) {
    await (await findEntry(id))?.delete();
  },
};
