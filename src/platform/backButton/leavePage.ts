/** Milliseconds after which a browser has asked whoever leaves the page. */
const MOMENT = 1000;

let isAgreed = false;

/** Leaves the page, or leads elsewhere from it, for a user who has just pressed a button for that. */
export const leaveUnasked = <Result>(leave: () => Result): Result => {
  isAgreed = true;
  setTimeout(() => {
    isAgreed = false;
  }, MOMENT);
  return leave();
};

export const askBeforeLeaving = (wouldLose: () => boolean) => {
  const ask = (event: Event) => {
    if (!isAgreed && wouldLose()) event.preventDefault();
  };
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
};
