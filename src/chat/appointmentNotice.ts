import { translate } from '../app/texts/TranslationService';
import { MESSAGE_TYPE } from './messageTypes';

/** What has happened to a meeting. */
export const APPOINTMENT_STATE = {
  SCHEDULED: 'scheduled',
  ACCEPTED: 'accepted',
  DECLINED: 'declined',
  DELETED: 'deleted',
  UPDATED: 'updated',
} as const;

type Id = number | string;

/** What a meeting's notice tells. It comes from another device: members may be missing or odd. */
export type AppointmentNoticeData = {
  /** The id on the organiser's device. */
  id?: string;
  /** The backend's one. */
  pravikId?: Id;
  creator?: Id;
  name?: string;
  description?: string;
  /** Seconds since 1970. */
  start?: number;
  end?: number;
  location?: string;
  event?: string;
  eventName?: string;
  /** The invited one's answer. */
  status?: number;
  /** A state, in the sender's language. */
  action?: string;
  isVirtual?: boolean;
  /** The invited one. */
  to?: Id;
  UserId?: Id;
};

/** A private message whose text, as JSON, tells of a meeting. */
export type AppointmentChatMessage = { type: 'appointment'; data: AppointmentNoticeData };

export type AppointmentAction = (typeof APPOINTMENT_STATE)[keyof typeof APPOINTMENT_STATE];

const LABELS: Record<AppointmentAction, { state: string; message: string }> = {
  scheduled: {
    state: 'appointmentStateScheduled',
    message: 'appointmentScheduledNotification',
  },
  accepted: { state: 'appointmentStateAccepted', message: 'appointmentAcceptedNotification' },
  declined: { state: 'appointmentStateDeclined', message: 'appointmentDeclinedNotification' },
  deleted: { state: 'appointmentStateDeleted', message: 'appointmentDeletedNotification' },
  updated: { state: 'appointmentStateUpdated', message: 'appointmentUpdatedNotification' },
};

/** In the sender's language. */
export const getStateLabel = (state: AppointmentAction): string =>
  translate(LABELS[state].state) || state;

const STATES = Object.values(APPOINTMENT_STATE);

/** Nothing for a label of a language that the reader doesn't use. */
export const getNoticeState = ({
  action,
}: Pick<AppointmentNoticeData, 'action'>): AppointmentAction | undefined =>
  STATES.find((state) => action === state) ??
  STATES.find((state) => !!action && action === translate(LABELS[state].state));

/** "Accepted the appointment"; nothing for an unknown state. */
export function getNoticeText(data: AppointmentNoticeData): string {
  const state = getNoticeState(data);
  return state ? translate(LABELS[state].message) : '';
}

/** The same for a chat, where an unknown state reads as an invitation. */
export const getAppointmentMessageText = ({ data }: AppointmentChatMessage): string =>
  getNoticeText(data) || translate(LABELS.scheduled.message);

const ANSWERS = [
  'appointmentStatusWaiting',
  'appointmentStatusAccepted',
  'appointmentStatusDeclined',
];

export const getAppointmentState = ({ status }: Pick<AppointmentNoticeData, 'status'>): string =>
  translate(ANSWERS[status ?? -1] ?? '');

/** Answers come as words alone. */
const ANSWER_IN: Partial<Record<AppointmentAction, number>> = { accepted: 1, declined: 2 };

export function getAnswer(data: AppointmentNoticeData): number | undefined {
  const state = getNoticeState(data);
  return data.status ?? (state && ANSWER_IN[state]);
}

const TEXTS = ['id', 'name', 'description', 'location', 'event', 'eventName', 'action'];
const NUMBERS = ['start', 'end', 'status'];

const isFit = ([name, value]: [string, unknown]) => {
  if (TEXTS.includes(name)) return typeof value === 'string';
  if (NUMBERS.includes(name)) return typeof value === 'number';
  return value === null || typeof value !== 'object';
};

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Nothing for a text that somebody wrote, whatever it looks like. */
export function readNotice(text: string | null | undefined): AppointmentChatMessage | undefined {
  if (!text?.startsWith('{')) return undefined;
  try {
    const notice = JSON.parse(text) as { type?: unknown; data?: unknown };
    if (notice.type !== MESSAGE_TYPE.APPOINTMENT || !isRecord(notice.data)) return undefined;
    const data = Object.fromEntries(Object.entries(notice.data).filter(isFit));
    return { type: MESSAGE_TYPE.APPOINTMENT, data };
  } catch {
    return undefined;
  }
}
