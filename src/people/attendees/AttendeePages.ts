import { failureText } from '../../app/requests/failureText';
import type { FullProfile } from '../../profile/usersApi';
import { attendeesApi, type AttendeeQuery } from './attendeesApi';

export type AttendeeList = {
  /** Each once: the pages of a list that changes overlap. */
  users: readonly FullProfile[];
  isLoading: boolean;
  /** There may be more. */
  hasMore: boolean;
  error: string;
};

const START: AttendeeList = { users: [], isLoading: true, hasMore: false, error: '' };

/** Whoever only looks at a profile and comes back needs no new list. */
const FRESH = 30_000;

/** Fast answers replace the list at once; while a slow one is on its way nothing false stays. */
const SLOW = 400;

/** An event's attendees as far as they are loaded, always those of the latest query. */
export class AttendeePages {
  private list = START;
  private query: AttendeeQuery = { search: '' };
  private nextPage = 1;
  private loadedAt = 0;
  /** Belongs to the answer that is awaited; all others come too late. */
  private awaited = {};
  private emptying?: ReturnType<typeof setTimeout>;
  private readonly listeners = new Set<() => void>();

  constructor(private readonly eventId: string) {}

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  get = () => this.list;

  private show(changes: Partial<AttendeeList>) {
    this.list = { ...this.list, ...changes };
    this.listeners.forEach((tell) => tell());
  }

  async find(query: AttendeeQuery): Promise<void> {
    this.query = query;
    this.nextPage = 1;
    clearTimeout(this.emptying);
    this.emptying = setTimeout(() => this.show({ users: [] }), SLOW);
    await this.load();
  }

  /** The next page, or once more the one that failed. */
  async loadMore(): Promise<void> {
    const { isLoading, hasMore, error } = this.list;
    if (!isLoading && (hasMore || error)) await this.load();
  }

  /** Who has joined or gone since: as many pages as there are, so that nobody loses their place. */
  async refresh(): Promise<void> {
    const { isLoading, error } = this.list;
    if (isLoading || error || Date.now() - this.loadedAt < FRESH) return;
    const call = (this.awaited = {});
    let fresh: Loaded = START;
    try {
      for (let page = 1; page < this.nextPage && call === this.awaited; page++)
        fresh = joined(fresh.users, await this.ask(page));
    } catch {
      return; // The list stands as it was.
    }
    if (call !== this.awaited) return;
    this.loadedAt = Date.now();
    this.show({ users: fresh.users, hasMore: fresh.hasMore });
  }

  private ask = (page: number) =>
    attendeesApi.getCurrentEventAttendees(this.eventId, page, this.query);

  private async load(): Promise<void> {
    const call = (this.awaited = {});
    const { nextPage: page } = this;
    this.show({ isLoading: true, error: '' });
    const known = page === 1 ? [] : this.list.users;
    try {
      const answer = await this.ask(page);
      if (call !== this.awaited) return;
      this.nextPage = page + 1;
      this.loadedAt = Date.now();
      this.show({ isLoading: false, ...joined(known, answer) });
    } catch (error) {
      if (call !== this.awaited) return;
      this.show({ users: known, isLoading: false, error: failureText(error) });
    }
    clearTimeout(this.emptying);
  }
}

type Loaded = Pick<AttendeeList, 'users' | 'hasMore'>;
type Answer = { users: FullProfile[]; total: number };

function joined(known: readonly FullProfile[], answer: Answer): Loaded {
  const byId = new Map([...known, ...answer.users].map((user) => [user.id, user]));
  const users = [...byId.values()];
  return { users, hasMore: answer.users.length > 0 && users.length < answer.total };
}
