const MESSAGE = 'Network request failed';

/**
 * What a request ends with that nobody has answered. Each system has words of its own for that, and several: whoever
 * wants to know it asks here.
 */
export const lostNetwork = (cause: unknown) => new TypeError(MESSAGE, { cause });

/** Whether that is what was thrown, or what led to it. Some pass on the words alone. */
export const isLostNetwork = (error: unknown): boolean =>
  error === MESSAGE ||
  (error instanceof Error &&
    ((error instanceof TypeError && error.message === MESSAGE) || isLostNetwork(error.cause)));
