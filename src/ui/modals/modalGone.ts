import { store } from '@/core/store/holder';

/**
 * Fulfilled when the modal that is up gives way: to one of its buttons, whose work is done by then, to a step back, or to
 * another modal. At once where there is none.
 */
export const modalGone = () =>
  new Promise<void>((resolve) => {
    const { getState, subscribe } = store();
    const { type, params } = getState().modals;
    const isUp = () =>
      type !== null && getState().modals.type === type && getState().modals.params === params;
    if (!isUp()) {
      resolve();
      return;
    }
    const stop = subscribe(() => {
      if (!isUp()) {
        stop();
        resolve();
      }
    });
  });
