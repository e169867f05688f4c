/**
 * The two values that mark a contact request as answered.
 */
export const FRIENDSHIP = { ACCEPTED: 'accepted', IGNORED: 'ignored' } as const;
