import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

/** The launch picture: it stays until the first screen is ready to replace it. */
export interface Splash {
  keep(): void;
  hide(): void;
}

const quietly = (work: Promise<unknown>) => {
  work.catch(() => {});
};

export const splash: Splash = {
  keep: () => quietly(preventAutoHideAsync()),
  hide: () => quietly(hideAsync()),
};
