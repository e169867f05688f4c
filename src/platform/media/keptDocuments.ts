import { Directory, Paths } from 'expo-file-system';

/** Documents that were read, for as long as their event and their reader are there. */
export type KeptDocuments = {
  /** The event leaves the device. */
  remove(eventId: string): void;
  /** The member signs out: some were for them alone. */
  removeAll(): void;
};

const root = () => new Directory(Paths.cache, 'documents');

export const folderOfDocuments = (eventId: string) =>
  new Directory(root(), encodeURIComponent(eventId) || 'society');

function drop(folder: Directory): void {
  if (folder.exists) folder.delete();
}

export const keptDocuments: KeptDocuments = {
  remove: (eventId) => drop(folderOfDocuments(eventId)),
  removeAll: () => drop(root()),
};
