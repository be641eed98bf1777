/*
 * Draws icons as single SVG paths whose outlines come from two tables, one per icon set. The
 * exported components differ only in the table in which they look up the name; all of them hand
 * the outline to one inner component, which settles size and colour. The typed components accept
 * only names that their table has, while the function for the material kit takes any string and
 * draws nothing for an unknown one.
 */
import { memo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { useComposedTheme } from '../theme/composedTheme';
import { communityIcons, materialIcons } from './iconOutlines';

export type CommunityIconName = keyof typeof communityIcons;
type MaterialIconName = keyof typeof materialIcons;
export type IconName = CommunityIconName | MaterialIconName;

interface PaperIconProps<Name extends string = CommunityIconName> {
  name: Name;
  size?: number;
  /** Without one, the text colour of the theme. */
  color?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * The outlines are drawn on a grid of 24 by 24, so the default size shows them at scale 1 and a
 * size of 48 doubles them.
 */
const OutlinedIcon = ({
  outline,
  size = 24,
  color,
  style,
  testID,
}: Omit<PaperIconProps, 'name'> & { outline: string }) => {
  const { text } = useComposedTheme().colors;
  return (
    <Svg viewBox="0 0 24 24" width={size} height={size} style={style} testID={testID}>
      <Path d={outline} fill={color ?? text} />
    </Svg>
  );
};

/**
 * `memo` compares props shallowly, so a `style` object built anew at each drawing defeats it. The
 * theme is read by a hook in the component below, so the memo doesn't hold back a change of theme.
 */
export const PaperIcon = memo(function PaperIcon({ name, ...icon }: PaperIconProps) {
  return <OutlinedIcon {...icon} outline={communityIcons[name]} />;
});

export const PaperMaterialIcon = memo(function PaperMaterialIcon({
  name,
  ...icon
}: PaperIconProps<MaterialIconName>) {
  return <OutlinedIcon {...icon} outline={materialIcons[name]} />;
});

/**
 * The later spread wins, which is what gives the community's drawing precedence; swapping the two
 * would change the icons that share a name.
 */
const allIcons = { ...materialIcons, ...communityIcons };

/** An icon of either set. The community's drawing is taken where both have the name. */
export const AnyIcon = memo(function AnyIcon({ name, ...icon }: PaperIconProps<IconName>) {
  return <OutlinedIcon {...icon} outline={allIcons[name]} />;
});

/**
 * `Object.hasOwn` looks at the table's own keys only. With `in`, a name such as "toString" would
 * pass and a function would end up as the outline.
 */
const isKnown = (name: string): name is IconName => Object.hasOwn(allIcons, name);

/** Draws the icons that the material kit's own controls ask for by name. */
export const materialKitIcon = ({ name, size, color, testID }: PaperIconProps<string>) =>
  isKnown(name) ? <OutlinedIcon outline={allIcons[name]} size={size} color={color} testID={testID} /> : null;
