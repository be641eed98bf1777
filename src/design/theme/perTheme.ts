import type { GorlinTheme } from './themes';

/** Makes something from a theme once: the themes are constants, so what follows from one alone is one too. */
export const perTheme = <Made extends object>(make: (theme: GorlinTheme) => Made) => {
  const made = new WeakMap<GorlinTheme, Made>();
  return (theme: GorlinTheme): Made => {
    const known = made.get(theme) ?? make(theme);
    made.set(theme, known);
    return known;
  };
};
