/** Milliseconds by which a timer is late only on a busy page, and in which that then hears what has come meanwhile. */
const LATE = 30;
const CATCHING_UP = 50;

/**
 * Calls back when a hand has done nothing for some milliseconds, unless the answer is called before. After a long piece of work a page
 * hears of its timers first, then of fingers and the mouse, and of their movements only with its next frame.
 */
export const afterPause = (milliseconds: number, callback: () => void) => {
  const end = performance.now() + milliseconds;
  let frame = 0;
  const finish = () => {
    frame = requestAnimationFrame(callback);
  };
  let timer = setTimeout(() => {
    if (performance.now() - end > LATE) {
      timer = setTimeout(finish, CATCHING_UP);
    } else {
      finish();
    }
  }, milliseconds);
  return () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
};
