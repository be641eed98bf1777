import { memo } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinIcon, useGorlinTheme } from '@/design';
import { getLegacyCategoryIcon } from './categoryPictures';
import { computePlaceIconColor, isZorvikPlaceCategory } from './deviceIcons';
import { getZorvikPlaceGorlinIcon } from './placeGlyphs';

const circle = (width = 38) => ({ width, height: width, borderRadius: width / 2 });

export const computeZorvikBackdropStyles = (
  categoryId: string | undefined,
  colorId: number | undefined,
  width?: number,
  dark?: boolean,
) => ({ ...circle(width), backgroundColor: computePlaceIconColor(categoryId, colorId, dark) });
export const computeLegacyImageStyles = circle;

interface Props {
  categoryId?: string;
  colorId?: number;
  size?: number;
  /** Of the disc. Without one there is the glyph alone, in the place's colour. */
  color?: string;
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  isDimIcon?: boolean;
}

/** The icon of a place, by its category and colour. */
export const PlacesCategoryIcon = memo(function PlacesCategoryIcon({
  categoryId,
  colorId,
  size,
  color = 'transparent',
  iconColor,
  containerStyle,
  isDimIcon = false,
}: Props) {
  const { theme } = useGorlinTheme();
  const dim = isDimIcon && styles.dim;
  const glyph = isZorvikPlaceCategory(categoryId) ? getZorvikPlaceGorlinIcon(categoryId) : undefined;
  if (glyph) {
    const backdrop = computeZorvikBackdropStyles(categoryId, colorId, size, theme.dark);
    return (
      <View
        style={[styles.centred, backdrop, color !== '' && { backgroundColor: color }, containerStyle, dim]}
      >
        <GorlinIcon
          name={glyph}
          size={size}
          // The darker shades are grounds: a glyph in one of them can't be seen on a dark sheet.
          color={iconColor || computePlaceIconColor(categoryId, colorId)}
        />
      </View>
    );
  }
  const picture = getLegacyCategoryIcon(categoryId);
  return picture === undefined ? (
    <View
      style={[styles.centred, computeZorvikBackdropStyles(categoryId, colorId, size), containerStyle, dim]}
    />
  ) : (
    <View style={[styles.centred, containerStyle, dim]}>
      <Image source={picture} resizeMode="contain" style={computeLegacyImageStyles(size)} />
    </View>
  );
});

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  dim: { opacity: 0.5 },
});
