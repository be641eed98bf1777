import type { GorlinTheme } from './themes';

/** Makes something from a theme once: the themes are constants, so what follows from one alone is one too. */
export const perTheme = <Made extends object, Theme extends object = GorlinTheme>(
  make: (theme: Theme) => Made,
) => {
  const made = new WeakMap<Theme, Made>();
  return (theme: Theme): Made => {
    const known = made.get(theme) ?? make(theme);
    made.set(theme, known);
    return known;
  };
};
