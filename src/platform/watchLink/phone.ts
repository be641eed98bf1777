import { requireNativeModule } from 'expo';
import { Platform } from 'react-native';
import { noWatch } from './none';
import type { WatchFact, WatchLink } from './watchLink';

interface Native extends Pick<WatchLink, 'ask' | 'send' | 'setContext'> {
  addListener(fact: WatchFact, listener: (told: { isSo: boolean }) => void): { remove(): void };
}

/** Messages to a watch hold no nulls. */
const withoutNulls = (message: object): object =>
  JSON.parse(JSON.stringify(message, (_name, value) => value ?? undefined));

/** By `modules/watch-link`. */
const createWatchLink = (): WatchLink => {
  const native = requireNativeModule<Native>('WatchLink');
  return {
    ask: (fact) => native.ask(fact),
    hear: (fact, listener) => {
      const heard = native.addListener(fact, ({ isSo }) => listener(isSo));
      return () => heard.remove();
    },
    send: (message) => native.send(withoutNulls(message)),
    setContext: (message) => native.setContext(withoutNulls(message)),
  };
};

/** Only iPhones have such a watch. */
export const watchLink = Platform.OS === 'ios' ? createWatchLink() : noWatch;
