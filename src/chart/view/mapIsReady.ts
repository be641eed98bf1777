import { startTransition, useEffect, useState } from 'react';
import { idleness } from '@/core/lazyCode';
import { perRun } from '@/core/store/holder';
import { getResolvablePromise } from '@/measures/time';
import { platform } from '@/platform';

const ready = perRun(getResolvablePromise);

/** Fulfilled when the first map of the run has loaded; it stays so. */
export const mapIsReady = () => ready().promise;
export const resolveMapIsReady = () => ready().resolve();

/**
 * For so many beats the first chart goes before the rest. A thread that is busy with it misses some, and so waits longer on a
 * slow device: the rest would only keep its chart away.
 */
const PRECEDENCE = 20;
/** Milliseconds from one beat to the next. */
const BEAT = 100;
const chart = perRun(() => ({ goesFirst: platform().mapRenderer.sharesThread }));

/** Whether to draw yet what can wait for the first chart, where both are the work of one thread. */
export const useIsAfterChart = () => {
  const [isAfter, setIsAfter] = useState(() => !chart().goesFirst);
  useEffect(() => {
    const end = () => {
      clearInterval(timer);
      chart().goesFirst = false;
      // A finger may be on the chart by now.
      startTransition(() => setIsAfter(true));
    };
    let beats = 0;
    const timer = setInterval(() => {
      beats += 1;
      if (beats === PRECEDENCE) end();
    }, BEAT);
    mapIsReady().then(end);
    return () => clearInterval(timer);
  }, []);
  return isAfter;
};

/**
 * The same for what nobody sees yet. It waits for what can be seen, too, and until there is nothing else to do: on a browser
 * that is always busy, for good.
 */
export const useIsAfterScreen = () => {
  const isAfterChart = useIsAfterChart();
  const [isAfter, setIsAfter] = useState(isAfterChart);
  useEffect(() => {
    if (isAfterChart) {
      idleness().then(() => startTransition(() => setIsAfter(true)));
    }
  }, [isAfterChart]);
  return isAfter;
};
