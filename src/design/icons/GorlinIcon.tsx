import type { StyleProp, ViewStyle } from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { GorlinIconBadge } from './GorlinIconBadge';
import { GorlinIconFont } from './GorlinIconFont';
import type { GorlinIconsType } from './gorlinIcons';
import { colorMarker } from './markerColors';
import { SvgDrawing } from './SvgDrawing';
import { type SvgIconName, svgIconTable } from './svgIconTable';

export interface GorlinIconProps {
  name: GorlinIconsType;
  size?: number;
  /** Without one, the text colour of the theme. Parts drawn in fixed colours keep them. */
  color?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Of the SVG drawing; a glyph has none. */
  testID?: string;
  hasBadge?: boolean;
}

const isSvgIcon = (name: GorlinIconsType): name is SvgIconName => Object.hasOwn(svgIconTable, name);

const Icon = ({
  name,
  size = 24,
  color,
  containerStyle,
  testID,
  hasBadge = false,
  theme,
}: GorlinIconProps & ThemeProp) => {
  const drawnColor = color || theme.gorlinChips.UI1Default.on;
  return (
    <>
      {isSvgIcon(name) ? (
        <SvgDrawing
          xml={colorMarker(svgIconTable[name], name, theme)}
          size={size}
          color={drawnColor}
          style={containerStyle}
          testID={testID}
        />
      ) : (
        <GorlinIconFont name={name} size={size} color={drawnColor} style={containerStyle} />
      )}
      {hasBadge && <GorlinIconBadge theme={theme} size={size} />}
    </>
  );
};
Icon.displayName = 'GorlinIcon';

/** Every icon of the application: a glyph of the icon font or an SVG drawing, whichever the name stands for. */
export const GorlinIcon = withTheme(Icon);
