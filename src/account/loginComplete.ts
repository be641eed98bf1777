import { perRun } from '@/app/store/holder';

export const getResolvablePromise = () => {
  let resolve = () => {};
  const promise = new Promise<void>((fulfil) => {
    resolve = fulfil;
  });
  return { promise, resolve };
};

const login = perRun(getResolvablePromise);

/** Fulfilled once the first user of the run is signed in and started up; it stays so. */
export const loginComplete = () => login().promise;
export const resolveLoginComplete = () => login().resolve();
