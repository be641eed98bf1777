import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import { perRun } from '../store/holder';
import { devError, devWarn } from './developmentLog';

export type LogType = 'info' | 'warning' | 'error';

export interface LogEntry {
  /** ISO 8601 in UTC, with milliseconds. */
  timestamp: string;
  message: unknown;
  type: LogType;
}

/** The log as screens get it. */
export interface LogContext {
  logs: LogEntry[];
  addLog: (message: unknown, type?: LogType) => void;
  clearLogs: () => void;
}

const KEY = 'liveLogs';

/** Each change of the stored list waits for the one before, so that no entry overwrites another. */
const turns = perRun(createTurns);
const inTurn = (work: () => Promise<void>) =>
  turns()(work).catch((error) => devError('The live log could not be stored', error));

export const readStoredLogs = async (): Promise<LogEntry[]> => {
  try {
    const logs: unknown = JSON.parse((await platform().keyValue.get(KEY)) ?? '[]');
    return Array.isArray(logs) ? logs : [];
  } catch (error) {
    devError('The stored live log could not be read', error);
    return [];
  }
};

export const storeLog = (entry: LogEntry) =>
  inTurn(async () => {
    const logs: LogEntry[] = JSON.parse((await platform().keyValue.get(KEY)) ?? '[]');
    await platform().keyValue.set(KEY, JSON.stringify([...logs, entry]));
  });

export const removeStoredLogs = () => inTurn(() => platform().keyValue.remove(KEY));

const registered = perRun<{ context?: Partial<LogContext> }>(() => ({}));

/** Lends the log of the screens to code outside them. */
export const setLogContext = (context: Partial<LogContext>) => {
  registered().context = context;
};

const logAs = (type: LogType, marker: string) => (message: unknown) => {
  const addLog = registered().context?.addLog;
  if (addLog) {
    addLog(message, type);
  } else {
    devWarn(marker, message);
  }
};

export const logInfo = logAs('info', '[INFO]');
export const logWarning = logAs('warning', '[WARNING]');
export const logError = logAs('error', '[ERROR]');
