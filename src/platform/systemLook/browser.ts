import type { SetSystemLook } from './systemLook';

export const setSystemLook: SetSystemLook = (look) => {
  document.documentElement.style.colorScheme = look;
};
