import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinIcon, GorlinIcons, useGorlinTheme } from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { getPlaceIconColorByColorId, PlaceIconColorId } from '../icons/placeColors';
import { getZorvikPlaceGorlinIcon } from '../icons/placeGlyphs';

const circle = (width: number) => ({ width, height: width, borderRadius: width / 2 });

export const computeBackdropStyles = (width: number, backgroundColor: string) => ({
  ...circle(width),
  backgroundColor,
});
export const computeHighlightedStyles = (width: number, borderWidth: number) => ({
  ...circle(width),
  borderWidth,
  borderColor: 'transparent',
});

interface Props {
  category?: string;
  colorId: number;
  size?: number;
  style?: StyleProp<ViewStyle>;
  isHighlighted: boolean;
  accessibilityLabel: string;
  onPress: (category: string | undefined, colorId: number) => void;
  testID?: string;
}

/** A disc in a place's colour: with a category's icon on it, or else to choose the colour itself. */
export const PlaceIconsModalSelection = memo(function PlaceIconsModalSelection({
  category,
  colorId,
  size = 56,
  style,
  isHighlighted,
  accessibilityLabel,
  onPress,
  testID,
}: Props) {
  const { dark, gorlinChips } = useGorlinTheme().theme;
  const fill = getPlaceIconColorByColorId(colorId, dark);
  const icon = getZorvikPlaceGorlinIcon(category);
  const { surface, on } = gorlinChips.Background;
  // The surface can't be seen on light yellow, nor on the dark shades.
  const ink = dark || colorId === PlaceIconColorId.Yellow ? on : surface;
  return (
    <TouchSurface
      selected={isHighlighted}
      accessibilityLabel={accessibilityLabel}
      style={[
        styles.centred,
        computeHighlightedStyles(size + 14, 3),
        isHighlighted && icon && { borderColor: dark ? on : fill },
        style,
      ]}
      onPress={() => onPress(category, colorId)}
      testID={testID}
    >
      <View style={[styles.centred, computeBackdropStyles(size, fill)]}>
        {icon ? <GorlinIcon name={icon} size={32} color={ink} /> : null}
        {isHighlighted && !icon ? <GorlinIcon name={GorlinIcons.Tick} size={32} color={ink} /> : null}
      </View>
    </TouchSurface>
  );
});

const styles = StyleSheet.create({ centred: { alignItems: 'center', justifyContent: 'center' } });
