import type { ScriptUpdater } from './scriptUpdater';

/** A page is loaded from its server at every start, so the newest scripts come by themselves. */
export const scriptUpdater: ScriptUpdater = {
  fetchNewest: async () => {},
  restart: async () => window.location.reload(),
  runningPackage: async () => undefined,
  sync: async () => {},
};
