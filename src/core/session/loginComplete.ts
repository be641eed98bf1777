import { getResolvablePromise } from '@/measures/time';
import { perRun } from '../store/holder';

const login = perRun(getResolvablePromise);

/** Fulfilled once the first user of the run is signed in and started up; it stays so. */
export const loginComplete = () => login().promise;
export const resolveLoginComplete = () => login().resolve();
