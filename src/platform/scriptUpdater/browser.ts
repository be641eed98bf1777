import { leaveUnasked } from '../backButton/leavePage';
import { fetchCode } from './fetchCode';
import type { ScriptUpdater } from './scriptUpdater';

// While it is being developed, the bundler tells in its own way of what it can't make.
if (!__DEV__) {
  Object.assign(globalThis, { __loadBundleAsync: fetchCode });
}

/** The scripts that a page names. Their names tell of all that they bring, too. */
const scriptsOf = (page: Document) =>
  [...page.querySelectorAll<HTMLScriptElement>('script[src^="/_expo/"]')].map(({ src }) => src).join();

/** Whether the server's page names others by now: to begin anew would only bring the same again. */
const isPageNewer = async () => {
  const answer = await fetch(window.location.href, { cache: 'no-cache' });
  const scripts = scriptsOf(new DOMParser().parseFromString(await answer.text(), 'text/html'));
  return scripts !== '' && scripts !== scriptsOf(document);
};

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
    const isGone = answer?.status === 404 || answer?.status === 410;
    return isGone && isPageNewer().catch(() => false);
  },
  runningPackage: async () => undefined,
  sync: async () => {},
};
