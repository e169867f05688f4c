import { keyValueStore } from '../storage/keyValueStore';
import { askForNotifications, showNotification } from './browserNotification';
import type { PushClient, PushEvent, PushTags } from './push';

export type { PushClient, PushEvent, PushTags };

/** As the stand-in sends it: to one user, to whoever has an event, or to everybody. */
type Sent = { id: number; user?: number; event?: string; body: string; data: object };
type Kind = 'foregroundWillDisplay' | 'click';

const KEY = 'PUSH_TAGS';

let stream: EventSource | undefined;
let reading: Promise<PushTags> | undefined;
const listeners = new Map<string, Set<(event: PushEvent) => void>>();
/** A tap comes before its listener when it has opened the page. */
let tapped: Sent | undefined;

const readTags = () =>
  (reading ??= keyValueStore.get(KEY).then(
    (stored) => JSON.parse(stored ?? '{}') as PushTags,
    () => ({}),
  ));

async function changeTags(change: (tags: PushTags) => void): Promise<void> {
  const tags = await readTags();
  change(tags);
  // Without room they are as good as long as the page is open.
  await keyValueStore.set(KEY, JSON.stringify(tags)).catch(() => undefined);
}

/** The user's tag begins with their id, below its encoding. */
const isForUs = ({ user, event }: Sent, { tag_userId: userTag = '', ...tags }: PushTags) =>
  user === undefined ? !event || `tag_${event}` in tags : parseInt(atob(userTag), 10) === user;

function tell(kind: Kind, { id, body, data }: Sent): void {
  const notification = { notificationId: String(id), body, additionalData: data };
  for (const listener of listeners.get(kind) ?? [])
    listener({ notification, preventDefault: () => undefined });
}

async function receive(sent: Sent): Promise<void> {
  if (!isForUs(sent, await readTags())) return;
  const isSeen = document.visibilityState === 'visible';
  const open = () => tell('click', sent);
  if (isSeen || !showNotification(`push ${sent.id}`, sent.body, open))
    tell('foregroundWillDisplay', sent);
}

/** "#push=1" in the page's address: its user has tapped the first message while the app was closed. */
async function takeTap(address: string): Promise<void> {
  const [, id] = /^#push=(\d+)$/.exec(window.location.hash) ?? [];
  if (!id) return;
  window.history.replaceState(window.history.state, '', '/');
  const answer = await fetch(`${address}/${id}`);
  if (!answer.ok) return;
  tapped = (await answer.json()) as Sent;
  tellTap();
}

function tellTap(): void {
  if (!tapped || !listeners.get('click')?.size) return;
  tell('click', tapped);
  tapped = undefined;
}

/** Browsers get push messages while the page is open, from a server that plays the push service. */
export const push: PushClient = {
  isStandIn: true,
  start(address) {
    if (stream) return;
    stream = new EventSource(address);
    stream.onmessage = ({ data }) => void receive(JSON.parse(data) as Sent);
    takeTap(address).catch(() => undefined);
  },
  setup: () => void askForNotifications().catch(() => undefined),
  addTag: (key, value) => void changeTags((tags) => (tags[key] = value)),
  removeTag: (key) => void changeTags((tags) => delete tags[key]),
  getTags: async () => ({ ...(await readTags()) }),
  login: () => undefined,
  logout: () => undefined,
  addEventListener(event, listener) {
    const known = listeners.get(event) ?? new Set();
    listeners.set(event, known.add(listener as (event: PushEvent) => void));
    tellTap();
  },
  removeEventListener: (event, listener) =>
    void listeners.get(event)?.delete(listener as (event: PushEvent) => void),
};
