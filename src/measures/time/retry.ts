const CANCELLED = 'CancelledByUser';
/** What a work ends with that the user has given up. */
export const cancelled = () => new Error(CANCELLED);
export const isCancelled = (error: unknown) => error instanceof Error && error.message === CANCELLED;

/** Ends early, with a failure, when the user gives up. */
const pause = (milliseconds: number, signal?: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    const cancel = () => {
      clearTimeout(timer);
      reject(cancelled());
    };
    const timer = setTimeout(() => {
      signal?.removeEventListener('abort', cancel);
      resolve();
    }, milliseconds);
    signal?.addEventListener('abort', cancel, { once: true });
  });

/** Tries again after waits that double each time, unless the user has refused. Fails with the last failure of the operation. */
export const retryWithBackoff = async <Value>(
  retries: number,
  operation: () => Promise<Value>,
  wait = 500,
  signal?: AbortSignal,
): Promise<Value> => {
  if (signal?.aborted) {
    throw cancelled();
  }
  try {
    return await operation();
  } catch (error) {
    if (retries <= 0 || signal?.aborted || isCancelled(error)) {
      throw error;
    }
  }
  await pause(wait, signal);
  return retryWithBackoff(retries - 1, operation, wait * 2, signal);
};

/** Tries again once the caller has dealt with the failure. The operation is told how many tries are left. */
export const retryWithErrorPromise = async <Value>(
  retries: number,
  operation: (retriesLeft: number) => Promise<Value>,
  onError: (error: unknown) => Promise<unknown>,
): Promise<Value> => {
  try {
    return await operation(retries);
  } catch (error) {
    if (retries <= 0) {
      throw error;
    }
    await onError(error);
  }
  return retryWithErrorPromise(retries - 1, operation, onError);
};
