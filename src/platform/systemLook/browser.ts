import type { SetSystemLook } from './systemLook';

/** `public/index.html` reads it, before there is anything else to draw. */
const LAST_LOOK = 'lastLook';

export const setSystemLook: SetSystemLook = (look) => {
  document.documentElement.style.colorScheme = look;
  try {
    localStorage.setItem(LAST_LOOK, look);
  } catch {
    // A browser that keeps nothing begins white.
  }
};
