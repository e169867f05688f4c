import { PAGE_SIZE, pageName, pageText, singleName, singleText } from './pages';
import type { Id } from './record';
import type { PartChange, Storage } from './storedParts';
import type { Table } from './table';

/** What of a kind is not in the file yet. */
interface Due {
  ids: Set<Id>;
  /** Everything is to be written anew. */
  all: boolean;
}

interface Waiting {
  commits: number;
  resolve(): void;
  reject(error: unknown): void;
}

function addTo(all: Map<string, Due>, kind: string, ids: Iterable<Id>, isAll: boolean): void {
  const due = all.get(kind) ?? { ids: new Set(), all: false };
  for (const id of ids) due.ids.add(id);
  due.all ||= isAll;
  all.set(kind, due);
}

const FIRST_RETRY = 1000;
const LONGEST_RETRY = 60_000;

/** Writes committed changes behind, one file transaction at a time. What fails stays due. */
export class Saving {
  private readonly due = new Map<string, Due>();
  /** Objects of a kind that lie outside its pages. */
  private readonly loose = new Map<string, Set<Id>>();
  private commits = 0;
  private stored = 0;
  private waiting: Waiting[] = [];
  private isRunning = false;
  private isStopped = false;
  private failures = 0;
  private retry: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly storage: Storage,
    private readonly table: (kind: string) => Table,
    private readonly onFailure: (error: unknown) => void,
  ) {}

  isLoose(kind: string, ids: Id[]): void {
    this.loose.set(kind, new Set(ids));
  }

  add(kind: string, ids: Id[], isCleared: boolean): void {
    const outside = ids.length + (this.loose.get(kind)?.size ?? 0);
    const isMuch = outside > PAGE_SIZE + this.table(kind).entries.size / 8;
    if (isCleared || isMuch) addTo(this.due, kind, [], true);
    else addTo(this.due, kind, ids, false);
  }

  commit(): void {
    this.commits += 1;
    void this.run();
  }

  /** Fails when the file takes no changes now; they stay due all the same. */
  saved(): Promise<void> {
    if (this.isStopped) return Promise.reject(new Error('The database is closed'));
    if (this.stored === this.commits) return Promise.resolve();
    return new Promise((resolve, reject) => {
      this.waiting.push({ commits: this.commits, resolve, reject });
      void this.run();
    });
  }

  stop(): void {
    this.isStopped = true;
    clearTimeout(this.retry);
  }

  private async run(): Promise<void> {
    if (this.isRunning || this.isStopped) return;
    this.isRunning = true;
    clearTimeout(this.retry);
    while (this.stored < this.commits) {
      const taken = new Map<string, Due>();
      let commits = 0;
      try {
        await this.storage.write(this.changes(taken, () => (commits = this.commits)));
        this.succeed(commits);
      } catch (error) {
        for (const [kind, { ids, all }] of taken) addTo(this.due, kind, ids, all);
        this.isRunning = false;
        return this.fail(error);
      }
    }
    this.isRunning = false;
  }

  /**
   * Made while the store takes them, so that never many texts are in memory. Other commits may
   * come in between: it ends at a moment when nothing is due, and the file then shows this moment.
   */
  private *changes(taken: Map<string, Due>, ends: () => void): Generator<PartChange> {
    for (const [kind, due] of this.due) {
      this.due.delete(kind);
      addTo(taken, kind, due.ids, due.all);
      if (due.all) yield* this.pages(kind);
      else yield* this.singles(kind, due.ids);
    }
    ends();
  }

  private *pages(kind: string): Generator<PartChange> {
    const entries = [...this.table(kind).entries.values()];
    this.loose.delete(kind);
    yield { kind, name: null };
    for (let first = 0; first < entries.length; first += PAGE_SIZE) {
      const text = pageText(entries.slice(first, first + PAGE_SIZE));
      yield { kind, name: pageName(first / PAGE_SIZE), text };
    }
  }

  private *singles(kind: string, ids: Set<Id>): Generator<PartChange> {
    const loose = this.loose.get(kind) ?? new Set();
    this.loose.set(kind, loose);
    for (const id of ids) {
      loose.add(id);
      const entry = this.table(kind).entries.get(id);
      yield { kind, name: singleName(id), text: singleText(entry) };
    }
  }

  private succeed(commits: number): void {
    this.stored = commits;
    this.failures = 0;
    const ready = this.waiting.filter((one) => one.commits <= commits);
    this.waiting = this.waiting.filter((one) => one.commits > commits);
    for (const one of ready) one.resolve();
  }

  /** Reported once, until a write succeeds again. */
  private fail(error: unknown): void {
    const wait = Math.min(FIRST_RETRY * 2 ** this.failures, LONGEST_RETRY);
    this.failures += 1;
    this.retry = setTimeout(() => void this.run(), wait);
    // Node would wait for it before it ends.
    (this.retry as { unref?: () => void }).unref?.();
    for (const one of this.waiting.splice(0)) one.reject(error);
    if (this.failures === 1) this.onFailure(error);
  }
}
