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

const FIRST_RETRY = 1000;
const LONGEST_RETRY = 60_000;
/** Longer work at a stretch would hold up the screen. */
const STRETCH = 12;

/** Browsers slow the timers of hidden pages, and nobody watches those. */
const isHidden = () => typeof document !== 'undefined' && document.hidden;

const pause = () => (isHidden() ? undefined : new Promise<void>((resolve) => setTimeout(resolve)));

/** Writes committed changes behind, one file transaction at a time. What fails stays due. */
export class Saving {
  private readonly due = new Map<string, Due>();
  /** Objects of a kind that lie outside its pages. */
  private readonly loose = new Map<string, Set<Id>>();
  private commits = 0;
  private stored = 0;
  private waiting: Waiting[] = [];
  private running = false;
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

  add(kind: string, ids: Id[], cleared: boolean): void {
    const due = this.due.get(kind) ?? { ids: new Set(), all: false };
    this.due.set(kind, due);
    const outside = ids.length + due.ids.size + (this.loose.get(kind)?.size ?? 0);
    due.all ||= cleared || outside > PAGE_SIZE + this.table(kind).entries.size / 8;
    if (!due.all) for (const id of ids) due.ids.add(id);
  }

  commit(): void {
    this.commits += 1;
    void this.run();
  }

  /** Fails when the file takes no changes now; they stay due all the same. */
  saved(): Promise<void> {
    if (this.stored === this.commits) return Promise.resolve();
    return new Promise((resolve, reject) => {
      this.waiting.push({ commits: this.commits, resolve, reject });
      void this.run();
    });
  }

  private async run(): Promise<void> {
    if (this.running) return;
    this.running = true;
    clearTimeout(this.retry);
    while (this.stored < this.commits) {
      const failed = await this.save();
      if (!failed) continue;
      this.fail(failed.error);
      break;
    }
    this.running = false;
  }

  private async save(): Promise<{ error: unknown } | undefined> {
    const taken = new Map<string, Due>();
    try {
      const { changes, commits } = await this.collect(taken);
      await this.storage.write(changes);
      this.succeed(commits);
    } catch (error) {
      for (const [kind, { ids, all }] of taken) this.add(kind, [...ids], all);
      return { error };
    }
  }

  /**
   * The texts to write. Other commits may come in between: the last round takes in what they
   * changed without a pause, so that the texts show one moment.
   */
  private async collect(taken: Map<string, Due>) {
    const changes: PartChange[] = [];
    while (this.due.size) {
      const [kind, due] = this.due.entries().next().value!;
      this.due.delete(kind);
      const before = taken.get(kind);
      const ids = new Set([...(before?.ids ?? []), ...due.ids]);
      taken.set(kind, { ids, all: due.all || before?.all === true });
      if (due.all) await this.pages(kind, changes);
      else this.singles(kind, due.ids, changes);
    }
    return { changes, commits: this.commits };
  }

  private async pages(kind: string, changes: PartChange[]): Promise<void> {
    await pause();
    const entries = [...this.table(kind).entries.values()];
    changes.push({ kind, name: null });
    this.loose.delete(kind);
    let start = Date.now();
    for (let first = 0; first < entries.length; first += PAGE_SIZE) {
      const text = pageText(entries.slice(first, first + PAGE_SIZE));
      changes.push({ kind, name: pageName(first / PAGE_SIZE), text });
      if (Date.now() - start < STRETCH) continue;
      await pause();
      start = Date.now();
    }
  }

  private singles(kind: string, ids: Set<Id>, changes: PartChange[]): void {
    const { entries } = this.table(kind);
    const loose = this.loose.get(kind) ?? new Set();
    this.loose.set(kind, loose);
    for (const id of ids) {
      changes.push({ kind, name: singleName(id), text: singleText(entries.get(id)) });
      loose.add(id);
    }
  }

  private succeed(commits: number): void {
    this.stored = commits;
    this.failures = 0;
    const ready = this.waiting.filter((one) => one.commits <= commits);
    this.waiting = this.waiting.filter((one) => one.commits > commits);
    for (const one of ready) one.resolve();
  }

  private fail(error: unknown): void {
    if (this.failures === 0) this.onFailure(error);
    this.failures += 1;
    const wait = Math.min(FIRST_RETRY * 2 ** (this.failures - 1), LONGEST_RETRY);
    this.retry = setTimeout(() => void this.run(), wait);
    // Node would wait for it before it ends.
    (this.retry as { unref?: () => void }).unref?.();
    for (const one of this.waiting.splice(0)) one.reject(error);
  }
}
