import type { SampleStore } from '../app/samples';
import { DatabaseManager } from '../content/DatabaseManager';

/** Keeps analytics samples in the society's database until their upload. */
export const sampleStore: SampleStore = {
  getOwnerId: () => DatabaseManager.getCurrentRealmId(),
  async save(sample) {
    const database = await DatabaseManager.getSocietyInstance();
    database.write(() => database.create('AnalyticsSample', sample));
  },
  async getAll() {
    return (await DatabaseManager.getSocietyInstance()).objects('AnalyticsSample');
  },
  async remove(test) {
    const database = await DatabaseManager.getSocietyInstance();
    const samples = database.objects('AnalyticsSample').filter(test);
    database.write(() =>
      samples.forEach(({ timestamp }) => database.remove('AnalyticsSample', timestamp)),
    );
  },
};
