/*
 * Reads and writes analytics samples in the society's database, which `save`, `getAll` and
 * `remove` each ask for anew. The database manager is imported on the first call, so loading this
 * module doesn't load it.
 */
import type { SampleStore } from '../app/analytics/samples';

const loadManager = async () => (await import('../content/DatabaseManager')).DatabaseManager;
const open = async () => (await loadManager()).getSocietyInstance();

/** Keeps analytics samples in the society's database until their upload. */
export const sampleStore: SampleStore = {
  getOwnerId: async () => (await loadManager()).getCurrentRealmId(),
  async save(sample) {
    const database = await open();
    database.write(() => database.create('AnalyticsSample', sample));
  },
  async getAll() {
    return (await open()).objects('AnalyticsSample');
  },
  async remove(test) {
    const database = await open();
    const samples = database.objects('AnalyticsSample').filter(test);
    // The matches are found first, then removed in one write, each by its timestamp.
    database.write(() =>
      samples.forEach(({ timestamp }) => database.remove('AnalyticsSample', timestamp)),
    );
  },
};
