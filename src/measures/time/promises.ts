export const delay = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => {
    setTimeout(resolve, milliseconds);
  });

/** A promise that somebody else fulfils. */
export const getResolvablePromise = () => {
  let resolve = () => {};
  const promise = new Promise<void>((fulfil) => {
    resolve = fulfil;
  });
  return { promise, resolve };
};

/** Fails when the time is up first. The work itself goes on. */
export const withTimeout = <Value>(
  work: Promise<Value>,
  milliseconds: number,
  label = 'Promise',
): Promise<Value> =>
  Promise.race([
    work,
    new Promise<never>((_, reject) => {
      setTimeout(() => reject(new Error(`${label} timeout in ${milliseconds} milliseconds`)), milliseconds);
    }),
  ]);

type Executor<Value> = ConstructorParameters<typeof Promise<Value>>[0];

/** A promise whose work can be told to stop. Whether it settles then is up to the work. */
export class InjectCancelablePromise<Value> extends Promise<Value> {
  readonly #onCancel: (() => void) | undefined;

  /** `then` makes promises of the same class, which have nothing to cancel. */
  constructor(work: Executor<Value>, onCancel?: () => void) {
    super(work);
    this.#onCancel = onCancel;
  }

  cancel(): this {
    this.#onCancel?.();
    return this;
  }
}
