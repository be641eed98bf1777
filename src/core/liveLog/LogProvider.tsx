import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import { redact } from '../telemetry/redact';
import {
  type LogContext,
  type LogEntry,
  type LogType,
  readStoredLogs,
  removeStoredLogs,
  storeLog,
} from './liveLog';

const Context = createContext<LogContext>({ logs: [], addLog: () => {}, clearLogs: () => {} });

export const useLog = () => useContext(Context);

/** Owns the live log: shown from memory, kept over restarts until somebody clears it. */
export const LogProvider = ({ children }: PropsWithChildren) => {
  const [logs, setLogs] = useState<LogEntry[]>([]);

  useEffect(() => {
    let isShown = true;
    readStoredLogs().then((stored) => {
      if (isShown) {
        // What was logged while the stored list was read may already stand in it.
        const known = new Set(stored.map((entry) => JSON.stringify(entry)));
        setLogs((since) => [...stored, ...since.filter((entry) => !known.has(JSON.stringify(entry)))]);
      }
    });
    return () => {
      isShown = false;
    };
  }, []);

  const addLog = useCallback((message: unknown, type: LogType = 'info') => {
    // Others read it, and it stays on the disk.
    const entry: LogEntry = { timestamp: new Date().toISOString(), message: redact(message), type };
    setLogs((before) => [...before, entry]);
    storeLog(entry);
  }, []);

  const clearLogs = useCallback(() => {
    setLogs([]);
    removeStoredLogs();
  }, []);

  const context = useMemo(() => ({ logs, addLog, clearLogs }), [logs, addLog, clearLogs]);
  return <Context value={context}>{children}</Context>;
};
