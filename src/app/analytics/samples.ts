/** One user action. */
export type AnalyticsSample = {
  /** Milliseconds since 1970 as text: two samples of one millisecond are one. */
  timestamp: string;
  name: string;
  object: string | null;
  /** JSON text with `ownerId`, the event or society. */
  arguments: string | null;
};

/** Where samples wait for their upload: the society's database, which stands on a higher floor. */
export type SampleStore = {
  /** The open event's id, else the society's. */
  getOwnerId(): Promise<string>;
  save(sample: AnalyticsSample): Promise<void>;
  getAll(): Promise<AnalyticsSample[]>;
  /** Removes every sample of which `test` is true, in one step. */
  remove(test: (sample: AnalyticsSample) => boolean): Promise<void>;
};

type Arguments = Record<string, unknown>;

let connected: SampleStore | undefined;

export function connectSampleStore(store: SampleStore): void {
  connected = store;
}

function sampleStore(): SampleStore {
  if (!connected) throw new Error('No database keeps the samples yet.');
  return connected;
}

export async function saveSample(
  name: string,
  object: string | null = null,
  args: Arguments = {},
): Promise<void> {
  const timestamp = String(Date.now());
  const store = sampleStore();
  const ownerId = await store.getOwnerId();
  await store.save({ timestamp, name, object, arguments: JSON.stringify({ ownerId, ...args }) });
}

export const getSamples = () => sampleStore().getAll();

/** Removes the samples recorded at or before `limit`. */
export const deleteSamples = (limit: number) =>
  sampleStore().remove(({ timestamp }) => Number(timestamp) <= limit);
