import { openTextFiles } from '../textFiles/phone';
import type { KeyValueStore } from './keyValue';

const entries = openTextFiles('keyValue');

export const keyValue: KeyValueStore = { get: entries.read, set: entries.write, remove: entries.remove };
