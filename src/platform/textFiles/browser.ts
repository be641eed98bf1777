import { browserTable } from '../browserDatabase/browserDatabase';
import type { OpenTextFiles } from './textFiles';

const table = browserTable<string>('entries');

export const openTextFiles: OpenTextFiles = (folder) => ({
  read: (name) => table.get(`${folder}/${name}`),
  write: (name, text) => table.put(`${folder}/${name}`, text),
  remove: (name) => table.remove(`${folder}/${name}`),
});
