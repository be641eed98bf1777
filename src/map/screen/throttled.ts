/** Calls at once, then once in each interval at most, with what was given last. */
export const throttled = <Given extends unknown[]>(act: (...given: Given) => void, interval: number) => {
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
  return {
    call: (...given: Given) => {
      waiting = given;
      if (timer === undefined) {
        pass();
      }
    },
    cancel: () => {
      clearTimeout(timer);
      timer = undefined;
      waiting = undefined;
    },
  };
};
