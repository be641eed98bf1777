import { store } from '@/core/store/holder';
import type { InfoMessageParams } from './modalParams';
import { getModalParams } from './modalsState';

/**
 * Fulfilled when a message that is up gives way: to one of its buttons, whose work is done by then, to a step back, or to
 * another modal.
 */
export const modalGone = (params: InfoMessageParams) =>
  new Promise<void>((resolve) => {
    const stop = store().subscribe(() => {
      if (getModalParams(store().getState()) !== params) {
        stop();
        resolve();
      }
    });
  });
