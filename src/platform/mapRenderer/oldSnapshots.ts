import type { Files } from '../files/files';

const SNAPSHOT = /^mlrn-snapshot-.+\.png$/;

/**
 * Deletes the pictures of the chart that earlier runs have drawn. An iPhone's lie among the user's documents, where they would
 * stay for good, and go into each backup.
 */
export const removeOldSnapshots = async (files: Pick<Files, 'documents' | 'list' | 'remove'>) => {
  const entries = await files.list(files.documents);
  const snapshots = entries.filter(({ name }) => SNAPSHOT.test(name));
  await Promise.all(snapshots.map(({ name }) => files.remove(`${files.documents}/${name}`)));
};
