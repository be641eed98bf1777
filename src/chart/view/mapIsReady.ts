import { startTransition, useEffect, useState } from 'react';
import { perRun } from '@/core/store/holder';
import { getResolvablePromise } from '@/measures/time';
import { platform } from '@/platform';

const ready = perRun(getResolvablePromise);

/** Fulfilled when the first map of the run has loaded; it stays so. */
export const mapIsReady = () => ready().promise;
export const resolveMapIsReady = () => ready().resolve();

/** Milliseconds for which the first chart goes before the rest. */
const PRECEDENCE = 2000;
const chart = perRun(() => ({ goesFirst: platform().mapRenderer.sharesThread }));

/** Whether to draw yet what can wait for the first chart, where both are the work of one thread. */
export const useIsAfterChart = () => {
  const [isAfter, setIsAfter] = useState(() => !chart().goesFirst);
  useEffect(() => {
    const end = () => {
      chart().goesFirst = false;
      // A finger may be on the chart by now.
      startTransition(() => setIsAfter(true));
    };
    const timer = setTimeout(end, PRECEDENCE);
    mapIsReady().then(end);
    return () => clearTimeout(timer);
  }, []);
  return isAfter;
};
