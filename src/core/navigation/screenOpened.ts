import type { Action } from '@reduxjs/toolkit';

export const NAVIGATE = 'Navigation/NAVIGATE';

/** Tells the store of a screen that has opened, whoever opened it. The way back to a screen opens none. */
export interface ScreenOpened extends Action<typeof NAVIGATE> {
  routeName: string;
  /** The screen that was seen before. */
  from: string;
  params?: object;
}

export const isScreenOpened = (action: Action): action is ScreenOpened => action.type === NAVIGATE;

interface Stack {
  routes: readonly { key: string; name: string; params?: object }[];
}

/** Finds the screens that have opened since the stack was seen last. The one at its foot was always there. */
export const createOpenedScreens = () => {
  let known: Stack['routes'] | undefined;
  return ({ routes }: Stack): ScreenOpened[] => {
    const before = known ?? routes.slice(0, 1);
    known = routes;
    const keys = new Set(before.map(({ key }) => key));
    const from = before.at(-1)?.name ?? '';
    return routes.flatMap(({ key, name, params }) =>
      keys.has(key) ? [] : [{ type: NAVIGATE, routeName: name, from, params }],
    );
  };
};
