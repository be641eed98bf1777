/** Lets go on what begins only when its code has been loaded. Gives at once how to stop it. */
export const startLater = (begin: () => Promise<() => void>) => {
  let stop: (() => void) | undefined;
  let isStopped = false;
  begin().then((end) => {
    stop = end;
    if (isStopped) end();
  });
  return () => {
    isStopped = true;
    stop?.();
  };
};
