import { isRecord } from '../../../src/platform/isRecord';
import type { Unit } from '../network/unit';
import type { Make } from './make';

/** Names the displays as a list from a phone does. */
const namesIn = (message: object) => {
  const rovanes = isRecord(message) ? message.rovanes : undefined;
  return Array.isArray(rovanes)
    ? rovanes.map((display: unknown) => (isRecord(display) ? display.name : undefined)).join(', ')
    : '';
};

/** On the skipper's wrist, with the application that controls the boat's displays. Phones reach it by their own systems. */
export const watch = ({ id, address, ...make }: Pick<Make, 'id' | 'address' | 'details'>): Unit => {
  const details = {
    ...make.details,
    isPaired: true,
    hasApp: true,
    refuses: false,
    /** The names on its screen. */
    displays: '',
  };
  let left: object | undefined;
  const show = (message: object) => {
    details.displays = namesIn(message);
    left = undefined;
  };
  return {
    id,
    address,
    ports: {},
    details,
    watch: {
      take(message) {
        if (!details.refuses) show(message);
        return { status: details.refuses ? 'REFUSED' : 'OK' };
      },
      leave(message) {
        left = message;
      },
    },
    start() {
      if (left) show(left);
    },
  };
};
