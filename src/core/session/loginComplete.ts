import { getResolvablePromise } from '@/measures/time';
import { perRun } from '../store/holder';

const login = perRun(getResolvablePromise);
const next = perRun(() => ({ promise: Promise.resolve(), resolve: () => {} }));

/** Fulfilled once the first user of the run is signed in and started up; it stays so. */
export const loginComplete = () => login().promise;
/** The same of whoever signs in after somebody has left: the map shows before the first screen that they are led to. */
export const nextLoginComplete = () => next().promise;
export const expectNextLogin = () => void Object.assign(next(), getResolvablePromise());
export const resolveLoginComplete = () => {
  login().resolve();
  next().resolve();
};
