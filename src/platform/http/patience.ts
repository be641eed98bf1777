/** Milliseconds in which something has to come or go. */
const LONGEST_SILENCE = 60_000;
/** Milliseconds for what doesn't say how much it is: it may have no end. */
const LONGEST_TIME = 30 * 60_000;
const STEP = 10_000;

/**
 * Fails when nothing of a transfer comes or goes any more, or when it has no end. The work itself goes on, and is the
 * caller's to stop. Only the time counts in which the application runs: a phone may go on with a file while that sleeps.
 */
export const patiently = <Result>(
  work: (onNews: (isSizeKnown: boolean) => void) => Promise<Result>,
): Promise<Result> =>
  new Promise((resolve, reject) => {
    let isEndInSight = false;
    let silence = 0;
    let time = 0;
    const timer = setInterval(() => {
      silence += STEP;
      time += STEP;
      const isSilent = silence >= LONGEST_SILENCE;
      if (isSilent || (time >= LONGEST_TIME && !isEndInSight)) {
        clearInterval(timer);
        reject(new Error(isSilent ? 'The other side is silent' : 'The other side comes to no end'));
      }
    }, STEP);
    work((isSizeKnown) => {
      isEndInSight = isSizeKnown;
      silence = 0;
    })
      .then(resolve, reject)
      .finally(() => clearInterval(timer));
  });
