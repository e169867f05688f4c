/**
 * Names what happens to a meeting, and numbers a participant's answer to it.
 */
export const APPOINTMENT_STATE = {
  SCHEDULED: 'scheduled',
  ACCEPTED: 'accepted',
  DECLINED: 'declined',
  DELETED: 'deleted',
  UPDATED: 'updated',
} as const;

export const APPOINTMENT_PARTICIPANT_STATUS = { WAITING: 0, ACCEPTED: 1, DECLINED: 2 } as const;
