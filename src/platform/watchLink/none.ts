import type { WatchLink } from './watchLink';

const fail = async () => {
  throw new Error('There is no watch');
};

export const noWatch: WatchLink = {
  ask: async () => false,
  hear: () => () => {},
  send: fail,
  setContext: fail,
};
