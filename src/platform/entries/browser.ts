import { browserTable } from '../browserDatabase/browserDatabase';
import type { OpenEntries } from './entries';

const table = browserTable<string>('entries');

export const openEntries: OpenEntries = (folder) => ({
  read: (name) => table.get(`${folder}/${name}`),
  write: (name, text) => table.put(`${folder}/${name}`, text),
  remove: (name) => table.remove(`${folder}/${name}`),
});
