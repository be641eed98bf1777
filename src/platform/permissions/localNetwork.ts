import type { NearbyServices } from '../nearbyServices/nearbyServices';
import { randomUuid } from '../randomUuid';

/** Whether the phone finds what it offers itself. That is how an iPhone lets one know. */
export const findsItself = ({ browse, publish }: NearbyServices, patience: number) => {
  const name = randomUuid();
  const offer = publish({ type: 'localnetcheck', name, port: 9, txt: {} });
  return new Promise<boolean>((resolve) => {
    const settle = (isFound: boolean) => {
      clearTimeout(timer);
      stop();
      offer.then((withdraw) => withdraw()).catch(() => {});
      resolve(isFound);
    };
    const timer = setTimeout(() => settle(false), patience);
    const stop = browse('localnetcheck', {
      onFound: (found) => found === name && settle(true),
      onResolved: () => {},
      onRemoved: () => {},
      onError: () => settle(false),
    });
    offer.catch(() => settle(false));
  });
};
