import type { DatabaseEngine } from './createDatabases';

/** An engine is large, and few need one. What couldn't be loaded is tried again with the next call. */
export const loadedLater = (load: () => Promise<DatabaseEngine>): DatabaseEngine => {
  let loading: Promise<DatabaseEngine> | undefined;
  const engine = () => {
    loading ??= load().catch((error) => {
      loading = undefined;
      throw error;
    });
    return loading;
  };
  return {
    connect: async (name) => (await engine()).connect(name),
    remove: async (name) => (await engine()).remove(name),
  };
};
