import { openEntries } from '../entries/phone';
import type { KeyValueStore } from './keyValue';

const entries = openEntries('keyValue');

export const keyValue: KeyValueStore = { get: entries.read, set: entries.write, remove: entries.remove };
