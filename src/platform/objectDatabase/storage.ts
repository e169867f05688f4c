import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';

import { sqliteStorage } from './sqliteStorage';
import { fileName } from './storedParts';

/** Android reads the name as an address, and decodes it once. */
const nameOf = (id: string) => encodeURIComponent(fileName(id));

export const openStorage = async (id: string) =>
  sqliteStorage(await openDatabaseAsync(nameOf(id), { useNewConnection: true }));

export const deleteStorage = (id: string) => deleteDatabaseAsync(nameOf(id));
