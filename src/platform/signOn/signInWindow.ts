import { type ShowUntilReturn, WINDOW_BLOCKED } from './signOn';

/** `public/oidc-auth.html` stands there, hands its own address over and closes. */
export const windowReturnAddress = () => `${window.location.origin}/oidc-auth.html`;
const CHANNEL = 'oidc-auth';

const LOOK_INTERVAL = 500;
const FEATURES = 'popup,width=480,height=760';

class WindowBlockedError extends Error {
  readonly code = WINDOW_BLOCKED;
  constructor() {
    super('The browser blocked the sign-in window');
  }
}

/** Stands in the query or, behind "#", in the fragment. */
const stateOf = (address: string) => /[?&#]state=([^&#]*)/.exec(address)?.[1];

/** A window of its own, so that the application stays as it is meanwhile. */
export const showInWindow: ShowUntilReturn = (address, returnAddress) =>
  new Promise((resolve, reject) => {
    const opened = window.open(address, CHANNEL, FEATURES);
    if (!opened) {
      reject(new WindowBlockedError());
      return;
    }
    const channel = new BroadcastChannel(CHANNEL);
    let wasClosed = false;
    const end = (returned: string | null) => {
      clearInterval(look);
      channel.close();
      opened.close();
      resolve(returned);
    };
    channel.onmessage = ({ data }) => {
      const isAnswer = typeof data === 'string' && data.startsWith(returnAddress);
      // An earlier attempt that was given up listens too.
      if (isAnswer && stateOf(data) === stateOf(address)) {
        end(data);
      }
    };
    // The answer may still be on its way when its window has gone, so the second look decides.
    const look = setInterval(() => {
      if (wasClosed) {
        end(null);
      }
      wasClosed = opened.closed;
    }, LOOK_INTERVAL);
  });
