import { useEffect, useRef, useState } from 'react';
import { throttled } from '@/measures/time';

/** For the values of a slider. What still waits when the screen goes is passed on then: it is what the user has set. */
export const useThrottled = <Given extends unknown[]>(
  act: (...given: Given) => void,
  interval: number,
  isLeading = true,
) => {
  const latest = useRef(act);
  useEffect(() => {
    latest.current = act;
  });
  const [{ call, flush }] = useState(() =>
    throttled((...given: Given) => latest.current(...given), interval, isLeading),
  );
  useEffect(() => flush, [flush]);
  return call;
};
