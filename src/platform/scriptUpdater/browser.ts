import { leaveUnasked } from '../backButton/leavePage';
import { fetchCode } from './fetchCode';
import type { ScriptUpdater } from './scriptUpdater';

// While it is being developed, the bundler tells in its own way of what it can't make.
if (!__DEV__) {
  Object.assign(globalThis, { __loadBundleAsync: fetchCode });
}

/** A page is loaded from its server at every start, so the newest scripts come by themselves. */
export const scriptUpdater: ScriptUpdater = {
  isInPieces: true,
  fetchNewest: async () => {},
  restart: async () => leaveUnasked(() => window.location.reload()),
  async isReplaced(error) {
    const address = error instanceof Error ? error.cause : undefined;
    if (typeof address !== 'string') {
      return false;
    }
    // The error is the same without the internet. What comes now is there for the next try, in place of what came before.
    const answer = await fetch(address, { cache: 'reload' }).catch(() => undefined);
    return answer?.status === 404 || answer?.status === 410;
  },
  runningPackage: async () => undefined,
  sync: async () => {},
};
