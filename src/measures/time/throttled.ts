/**
 * Calls at once, then once in each interval at most, with what was given last. Without a leading call the first one
 * waits for the end of its interval, too.
 */
export const throttled = <Given extends unknown[]>(
  act: (...given: Given) => void,
  interval: number,
  isLeading = true,
) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: Given | undefined;
  const pass = () => {
    timer = undefined;
    if (waiting) {
      const given = waiting;
      waiting = undefined;
      timer = setTimeout(pass, interval);
      act(...given);
    }
  };
  const cancel = () => {
    clearTimeout(timer);
    timer = undefined;
    waiting = undefined;
  };
  return {
    call: (...given: Given) => {
      waiting = given;
      if (timer !== undefined) return;
      if (isLeading) pass();
      else timer = setTimeout(pass, interval);
    },
    cancel,
    /** Passes on at once what still waits. */
    flush: () => {
      const given = waiting;
      cancel();
      if (given) act(...given);
    },
  };
};
