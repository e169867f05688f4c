/** Browsers know by the role: an alert is read when it comes, a status when its content changes. */
export const useAnnouncement = (_: string | null | undefined) => undefined;
