export const MESSAGE_TYPE = { CHAT: 'chat', APPOINTMENT: 'appointment' } as const;
