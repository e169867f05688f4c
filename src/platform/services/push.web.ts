import type { PushClient, PushEvent, PushTags } from './push';

export type { PushClient, PushEvent, PushTags };

/** Push messages go to phones only. */
export const push: PushClient = {
  start: () => undefined,
  setup: () => undefined,
  addTag: () => undefined,
  removeTag: () => undefined,
  getTags: async () => ({}),
  login: () => undefined,
  logout: () => undefined,
  addEventListener: () => undefined,
  removeEventListener: () => undefined,
};
