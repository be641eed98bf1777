import { perRun } from '@/core/store/holder';
import { getResolvablePromise } from '@/measures/time';

const ready = perRun(getResolvablePromise);

/** Fulfilled when the first map of the run has loaded; it stays so. */
export const mapIsReady = () => ready().promise;
export const resolveMapIsReady = () => ready().resolve();
