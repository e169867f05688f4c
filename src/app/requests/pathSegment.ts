/** An id may have come with a link or a message: it must not lead to another operation, as dots would. */
export const pathSegment = (id: number | string): string =>
  `/${encodeURIComponent(id).replace(/^\.+$/, '')}`;
