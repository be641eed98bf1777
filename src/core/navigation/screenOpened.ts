import type { Action } from '@reduxjs/toolkit';

const NAVIGATE = 'Navigation/NAVIGATE';

/** Tells the store of a screen that has opened, whoever opened it. The way back to a screen opens none. */
export interface ScreenOpened extends Action<typeof NAVIGATE> {
  routeName: string;
  params?: object;
}

export const isScreenOpened = (action: Action): action is ScreenOpened => action.type === NAVIGATE;

interface Stack {
  routes: readonly { key: string; name: string; params?: object }[];
}

/** Finds the screens that have opened since the stack was seen last. The one at its foot was always there. */
export const createOpenedScreens = () => {
  let known: ReadonlySet<string> | undefined;
  return ({ routes }: Stack): ScreenOpened[] => {
    const before = known ?? new Set(routes.slice(0, 1).map(({ key }) => key));
    known = new Set(routes.map(({ key }) => key));
    return routes.flatMap(({ key, name, params }) =>
      before.has(key) ? [] : [{ type: NAVIGATE, routeName: name, params }],
    );
  };
};
