/**
 * Fixes the type strings as literals, so the compiler can check comparisons with them.
 */
export const MESSAGE_TYPE = { CHAT: 'chat', APPOINTMENT: 'appointment' } as const;

export const STANZA_TYPE = { CHAT: 'chat', GROUP_CHAT: 'groupchat', ROSTER: 'roster' } as const;
