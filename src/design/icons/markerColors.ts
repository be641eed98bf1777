import { markColor } from '../theme/markColor';
import type { GorlinTheme } from '../theme/themes';
import { type GorlinIconsType, MultiColorIcons } from './gorlinIcons';

/** The colour of a rotation marker's pointer: it tells what the map is turned by. */
export function getMarkerPrimaryColor(name: GorlinIconsType, theme: GorlinTheme): string | undefined {
  switch (name) {
    case MultiColorIcons.RotationMarkerNorth:
      return theme.gorlinChips.BrandPrincipleDefault.surface;
    case MultiColorIcons.RotationMarkerUser:
      return theme.gorlinChips.UI1Default.on;
    case MultiColorIcons.RotationMarkerCourse:
      return markColor(theme, 'PositiveDefault');
    case MultiColorIcons.RotationMarkerHeading:
      return markColor(theme, 'NegativeDefault');
  }
}

/** Puts the theme's colours into the text of a rotation marker; the texts of other icons stay as they are. */
export function colorMarker(svg: string, name: GorlinIconsType, theme: GorlinTheme): string {
  const pointer = getMarkerPrimaryColor(name, theme);
  if (!pointer) return svg;
  return svg
    .replaceAll('primaryColor', pointer)
    .replaceAll('secondaryColor', theme.gorlinChips.UI1Default.on)
    .replaceAll('tertiary', theme.gorlinChips.UI2Default.surface);
}
