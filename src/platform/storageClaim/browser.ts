import type { ClaimStorage } from './storageClaim';

const NAME = 'orvane-storage';
const ASK_INTERVAL = 250;
/** A window in the background may sleep and hear nothing. */
const PATIENCE = 3000;

/**
 * Two windows would each write the whole state as they know it, and lose what the other one has saved. So the
 * newest has the storage, by the browser's lock, and asks the one before to leave.
 */
export const claimStorage: ClaimStorage = (giveUp) =>
  new Promise((claimed) => {
    const { locks } = navigator;
    if (!locks) {
      // Only pages with a secure address have them.
      claimed();
      return;
    }
    const channel = new BroadcastChannel(NAME);
    const asking = setInterval(() => channel.postMessage('leave'), ASK_INTERVAL);
    channel.postMessage('leave');

    let isOurs = false;
    const hold = () =>
      new Promise<void>((release) => {
        isOurs = true;
        clearInterval(asking);
        channel.onmessage = () => {
          channel.close();
          giveUp(false).finally(release);
        };
        claimed();
      });
    const onTaken = () => {
      if (isOurs) {
        channel.close();
        giveUp(true);
      }
    };
    locks.request(NAME, { signal: AbortSignal.timeout(PATIENCE) }, hold).catch(() => {
      if (isOurs) {
        onTaken();
      } else {
        locks.request(NAME, { steal: true }, hold).catch(onTaken);
      }
    });
  });
