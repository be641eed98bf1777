import { browserTable } from '../browserDatabase/browserDatabase';
import type { KeyValueStore } from './keyValue';

const table = browserTable<string>('keyValue');

export const keyValue: KeyValueStore = { get: table.get, set: table.put, remove: table.remove };
