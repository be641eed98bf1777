import Color from 'color';

/** The colour with this opacity, whatever it had before. */
export const alpha = (color: string, opacity: number) => Color(color).alpha(opacity).rgb().string();

/** The colour with its lightness lowered by this fraction of itself. */
export const darken = (color: string, fraction: number) =>
  Color(color).darken(fraction).rgb().round().string();
