import type { StoredRecord } from './record';
import type { Entry } from './table';

interface Listener {
  /** The record that the object has now. */
  present(): StoredRecord;
  /** The record that the listener knows of. */
  seen: StoredRecord;
  changed(names: string[]): void;
}

const isSame = (one: unknown, other: unknown) =>
  one === other ||
  (typeof one === 'object' &&
    typeof other === 'object' &&
    JSON.stringify(one) === JSON.stringify(other));

const changedNames = (before: StoredRecord, after: StoredRecord) =>
  Object.keys({ ...before, ...after }).filter((name) => !isSame(before[name], after[name]));

export class Listeners {
  private readonly all = new Set<Listener>();

  constructor(private readonly onFailure: (error: unknown) => void) {}

  add(present: () => Entry, changed: Listener['changed']): () => void {
    const listener = { present: () => present().record, seen: present().record, changed };
    this.all.add(listener);
    return () => void this.all.delete(listener);
  }

  /** Every change gives an object a new record, so looking at the listeners finds them all. */
  notify(): void {
    for (const listener of [...this.all]) {
      const { seen } = listener;
      const record = listener.present();
      listener.seen = record;
      const names = seen === record ? [] : changedNames(seen, record);
      if (names.length) this.call(listener, names);
    }
  }

  private call(listener: Listener, names: string[]): void {
    try {
      if (this.all.has(listener)) listener.changed(names);
    } catch (error) {
      this.onFailure(error);
    }
  }
}
