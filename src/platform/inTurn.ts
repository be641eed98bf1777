export type InTurn = <Result>(work: () => Promise<Result>) => Promise<Result>;

/** Lets each piece of work begin when the one before has ended, however that ended. */
export const createTurns = (first: Promise<unknown> = Promise.resolve()): InTurn => {
  let last = first;
  return (work) => {
    const turn = last.then(work);
    last = turn.catch(() => {});
    return turn;
  };
};
