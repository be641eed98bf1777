import { orderBy } from '@/content/items/orderBy';
import { GorlinIcons, type GorlinIconsType } from '@/design';
import { readDate } from '@/measures/readable/dateInput';
import { isRecord } from '@/platform/isRecord';
import type { DeviceErrorEntry } from '../../device/registeredDevice';
import { textIn } from '../helpDocuments';

/** What the cloud tells of an error. */
interface ErrorCodeRecord {
  /** As the maker's manuals call it. */
  errorCode: string;
  type?: string;
  shortDescription?: string;
  notes?: string;
  actionToTake?: string;
  icon?: GorlinIconsType;
  severity?: number;
  /** Lists of `docs` and `videos`. */
  help?: unknown;
}

/** An error of the managed device. */
export interface DeviceError extends ErrorCodeRecord {
  state: 'active' | 'solved';
  /** When it came or, once it is solved, when it had gone, in milliseconds: a screen's parameters take no dates. */
  date?: number;
}

const recordIn = (entry: Record<string, unknown>, id: number | string): ErrorCodeRecord => ({
  errorCode: textIn(entry.errorCode) ?? String(id),
  type: textIn(entry.type),
  shortDescription: textIn(entry.shortDescription),
  notes: textIn(entry.notes),
  actionToTake: textIn(entry.actionToTake),
  icon: Object.values(GorlinIcons).find((name) => name === entry.icon),
  severity: typeof entry.severity === 'number' ? entry.severity : undefined,
  help: entry.help,
});

/** The table is a list, or a record by the ids. */
const entryAt = (table: unknown, id: number | string): unknown => {
  if (Array.isArray(table)) {
    return table[Number(id)];
  }
  return isRecord(table) ? table[id] : undefined;
};
export const errorRecordAt = (table: unknown, id: number | string): ErrorCodeRecord | undefined => {
  const entry = entryAt(table, id);
  return isRecord(entry) ? recordIn(entry, id) : undefined;
};

/** For an error that the device reports and nobody knows. */
const getErrorCodeNotFound = (id: number | string): ErrorCodeRecord => ({
  errorCode: String(id),
  severity: 3,
});

export const explained = (
  entries: readonly DeviceErrorEntry[] | undefined,
  table: unknown,
  state: DeviceError['state'],
): DeviceError[] =>
  (entries ?? []).map(({ errorId, date }) => ({
    ...(errorRecordAt(table, errorId) ?? getErrorCodeNotFound(errorId)),
    state,
    date: readDate(date)?.getTime(),
  }));

export type ErrorOrder = 'date' | 'severity';

/** In every language the same. */
export const sortByItems: readonly { title: string; order: ErrorOrder }[] = [
  { title: 'Recent', order: 'date' },
  { title: 'Severity', order: 'severity' },
];

/** The newest or the worst comes first, and before it what nobody has dated or rated. */
export const inOrder = (errors: readonly DeviceError[], order: ErrorOrder) =>
  orderBy(
    errors,
    (error) => error[order] ?? Number.MAX_VALUE,
    (one, other) => other - one,
  );
