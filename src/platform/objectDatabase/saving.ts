import { PAGE_SIZE, pageName, pageText, singleName, singleText } from './pages';
import type { Id } from './record';
import type { PartChange, Storage } from './storedParts';
import type { Before, Table } from './table';

/** What of a kind is not in the file yet. */
interface Due {
  ids: Set<Id>;
  /** Everything is to be written anew. */
  all: boolean;
}

/** One of the writes that are not in the file yet. */
interface Unsaved {
  commit: number;
  table: Table;
  before: Before;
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

/** A browser may have dropped the connection meanwhile: the second try gets a new one. */
const TRIES = 2;

/**
 * Write-behind: committed changes go into the file later, one transaction at a time. When the file
 * refuses them, the objects go back to what it holds: nobody may see as saved what the next start
 * won't show.
 */
export class Saving {
  private readonly due = new Map<string, Due>();
  /** Objects of a kind that lie outside its pages. */
  private readonly loose = new Map<string, Set<Id>>();
  private unsaved: Unsaved[] = [];
  private commits = 0;
  private stored = 0;
  private waiting: Waiting[] = [];
  private isRunning = false;
  private isStopped = false;

  constructor(
    private readonly storage: Storage,
    private readonly table: (kind: string) => Table,
    /** After the changes were taken back. */
    private readonly onRefusal: (error: unknown) => void,
  ) {}

  isLoose(kind: string, ids: Id[]): void {
    this.loose.set(kind, new Set(ids));
  }

  /** A write ends with `commit`, after all the kinds that it changed. */
  add(kind: string, before: Before): void {
    const table = this.table(kind);
    this.unsaved.push({ commit: this.commits + 1, table, before });
    const ids = Array.from(before.records.keys(), ({ id }) => id);
    const outside = ids.length + (this.loose.get(kind)?.size ?? 0);
    const isMuch = outside > PAGE_SIZE + table.entries.size / 8;
    if (before.cleared || isMuch) addTo(this.due, kind, [], true);
    else addTo(this.due, kind, ids, false);
  }

  commit(): void {
    this.commits += 1;
    void this.run();
  }

  /** Fails when the file refused a change that was made before. */
  saved(): Promise<void> {
    if (this.isStopped) return Promise.reject(new Error('The database is closed'));
    if (this.stored === this.commits) return Promise.resolve();
    return new Promise((resolve, reject) => {
      this.waiting.push({ commits: this.commits, resolve, reject });
    });
  }

  stop(): void {
    this.isStopped = true;
    this.rejectAll(new Error('The database is closed'));
  }

  private async run(): Promise<void> {
    if (this.isRunning) return;
    this.isRunning = true;
    for (let tries = 1; this.stored < this.commits && !this.isStopped; tries++) {
      const taken = new Map<string, Due>();
      let commits = 0;
      try {
        await this.storage.write(this.changes(taken, () => (commits = this.commits)));
        this.succeed(commits);
        tries = 0;
      } catch (error) {
        for (const [kind, { ids, all }] of taken) addTo(this.due, kind, ids, all);
        if (tries < TRIES) continue;
        this.refuse(error);
        tries = 0;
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
    this.unsaved = this.unsaved.filter((one) => one.commit > commits);
    const ready = this.waiting.filter((one) => one.commits <= commits);
    this.waiting = this.waiting.filter((one) => one.commits > commits);
    for (const one of ready) one.resolve();
  }

  private refuse(error: unknown): void {
    this.due.clear();
    for (const { table, before } of this.unsaved.splice(0).reverse()) table.takeBack(before);
    this.stored = this.commits;
    this.rejectAll(error);
    this.onRefusal(error);
  }

  private rejectAll(error: unknown): void {
    for (const one of this.waiting.splice(0)) one.reject(error);
  }
}
