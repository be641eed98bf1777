/** Milliseconds in which something has to come or go. */
const LONGEST_SILENCE = 60_000;
/** Milliseconds for what doesn't say how much it is: it may have no end. */
const LONGEST_TIME = 30 * 60_000;
const STEP = 10_000;

/** Hears of each piece that comes or goes, and whether it is known how much there is. */
export type OnNews = (isSizeKnown: boolean) => void;

/**
 * Fails when nothing of a transfer comes or goes any more, or when it has no end. The work itself goes on, and is the
 * caller's to stop. Only the time counts in which the application runs: a phone may go on with a file while that sleeps.
 * Until something comes, it may be waiting for others: while `newsOfOthers` changes, it isn't taken for silent.
 */
export const patiently = <Result>(
  work: (onNews: OnNews) => Promise<Result>,
  longestSilence = LONGEST_SILENCE,
  newsOfOthers = () => 0,
): Promise<Result> =>
  new Promise((resolve, reject) => {
    let hasBegun = false;
    let isEndInSight = false;
    let silence = 0;
    let time = 0;
    let known = newsOfOthers();
    const timer = setInterval(() => {
      const isWaiting = !hasBegun && newsOfOthers() !== known;
      known = newsOfOthers();
      if (isWaiting) {
        silence = 0;
        time = 0;
        return;
      }
      silence += STEP;
      time += STEP;
      const isSilent = silence >= longestSilence;
      if (isSilent || (time >= LONGEST_TIME && !isEndInSight)) {
        clearInterval(timer);
        reject(new Error(isSilent ? 'The other side is silent' : 'The other side comes to no end'));
      }
    }, STEP);
    work((isSizeKnown) => {
      hasBegun = true;
      isEndInSight = isSizeKnown;
      silence = 0;
    })
      .then(resolve, reject)
      .finally(() => clearInterval(timer));
  });

/** Milliseconds for the answer to a request, of which much may lie in the system before it is really under way. */
const LONGEST_ANSWER = 90_000;
/** At 100 characters a second. */
const TIME_FOR_CHARACTER = 10;
export const LONGEST_TEXT = 10 * 60_000;

export const silenceAfter = (body: unknown) =>
  typeof body === 'string'
    ? Math.min(LONGEST_TEXT, LONGEST_ANSWER + body.length * TIME_FOR_CHARACTER)
    : LONGEST_ANSWER;
