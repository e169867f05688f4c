import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';

import { sqliteStorage } from './sqliteStorage';
import { fileName } from './storedParts';

export const openStorage = async (id: string) =>
  sqliteStorage(await openDatabaseAsync(fileName(id), { useNewConnection: true }));

export const deleteStorage = (id: string) => deleteDatabaseAsync(fileName(id));
