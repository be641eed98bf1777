import { createHmac } from 'node:crypto';

/** As its owner sets it. */
export type PinSettings = {
  /** Empty lets everybody in. */
  pin: string;
  tries: number;
  /** Seconds for which it takes no PIN after so many wrong ones. After as many again, or without a pause, it takes none until it restarts. */
  pause: number;
};

/** Lets phones into a sailing processor: by its PIN, and from then on by the token that they get for it. */
export const createPinLock = (settings: PinSettings) => {
  let wrong = 0;
  let pausedUntil = 0;
  let isBlocked = false;

  /** Good until the PIN is another one. */
  const token = () => createHmac('sha256', 'let in').update(settings.pin).digest('hex');
  const problem = () => {
    if (isBlocked) return { authentication_blocked: true };
    const rest = Math.ceil((pausedUntil - Date.now()) / 1000);
    return rest > 0 ? { authentication_timeout: rest } : undefined;
  };
  const reset = () => {
    wrong = 0;
    pausedUntil = 0;
    isBlocked = false;
  };
  const count = () => {
    wrong += 1;
    if (wrong < settings.tries) return { retries_remaining: settings.tries - wrong };
    isBlocked = pausedUntil > 0 || settings.pause === 0;
    pausedUntil = Date.now() + 1000 * settings.pause;
    wrong = 0;
    return { retries_remaining: 0 };
  };

  return {
    reset,
    token,
    state: () =>
      settings.pin
        ? {
            authentication_required: true,
            ...(problem() ?? { retries_remaining: settings.tries - wrong }),
          }
        : { authentication_required: false },
    takesToken: (sent: unknown) => sent === token(),
    answerPin(sent: unknown) {
      const refusal = problem() ?? (sent === settings.pin ? undefined : count());
      if (refusal) return { authenticated: false, ...refusal };
      reset();
      return { authenticated: true, token: token() };
    },
  };
};
