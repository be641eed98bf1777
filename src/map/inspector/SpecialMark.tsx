import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { ItemMark } from '@/chart/selection/chartItem';
import type { ChartIcon } from '@/chart/selection/chartObjects';
import { chartItemOf } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PlacesCategoryIcon } from '@/content/places/icons/PlacesCategoryIcon';
import { GorlinIcon, GorlinIcons } from '@/design';
import { type ChartSprite, type SpriteSymbol, useChartSprite } from './chartSprite';

/** Points; a symbol of the chart may be larger. */
const SIDE = 24;

interface SymbolProps {
  sprite: ChartSprite;
  symbol: SpriteSymbol;
  icon: ChartIcon;
  scale: number;
}

/** Cuts one symbol from the sheet. The offsets count in the chart's own size, like the symbol. */
const ChartSymbol = ({ sprite, symbol, icon: { ic_off_x = 0, ic_off_y = 0 }, scale }: SymbolProps) => {
  const { x, y, width, height, pixelRatio } = symbol;
  const perPixel = scale / pixelRatio;
  return (
    <View
      style={[
        symbolStyles.symbol,
        {
          width: width * perPixel,
          height: height * perPixel,
          left: (SIDE - width * perPixel) / 2 + ic_off_x * scale,
          top: (SIDE - height * perPixel) / 2 + ic_off_y * scale,
        },
      ]}
    >
      <Image
        source={{ uri: sprite.address }}
        style={{
          position: 'absolute',
          left: -x * perPixel,
          top: -y * perPixel,
          width: sprite.width * perPixel,
          height: sprite.height * perPixel,
        }}
      />
    </View>
  );
};

/** An object as the chart draws it, perhaps with a light or a top mark. Until the symbols are there, a cursor. */
export const ComputedIconFromMap = ({ icons }: { icons: ChartIcon[] }) => {
  const sprite = useChartSprite();
  const known = icons.flatMap((icon) => {
    const symbol = sprite?.symbols[icon.ic_name ?? ''];
    return sprite && symbol ? { sprite, symbol, icon } : [];
  });
  // One scale for all of them: a light stays at its buoy.
  const largest = Math.max(
    ...known.map(({ symbol: { width, height, pixelRatio } }) => Math.max(width, height) / pixelRatio),
  );
  const scale = Math.min(1, SIDE / largest);
  return known.length > 0 ? (
    <View style={symbolStyles.container}>
      {known.map((part, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an object may bear the same symbol twice, in a fixed order
        <ChartSymbol key={index} scale={scale} {...part} />
      ))}
    </View>
  ) : (
    <GorlinIcon name={GorlinIcons.Cursor} size={SIDE} />
  );
};

const symbolStyles = StyleSheet.create({
  container: { width: SIDE, height: SIDE },
  symbol: { position: 'absolute', overflow: 'hidden' },
});

const Mark = (mark: ItemMark) => {
  if ('icon' in mark) {
    return <GorlinIcon name={mark.icon} size={SIDE} />;
  }
  if ('symbols' in mark) {
    return <ComputedIconFromMap icons={mark.symbols} />;
  }
  if ('category' in mark) {
    const { category, color } = mark;
    return (
      <PlacesCategoryIcon categoryId={category} colorId={color} size={18} containerStyle={styles.placeIcon} />
    );
  }
  const { picture, heading = 0 } = mark;
  return picture === undefined ? null : (
    <Image
      source={picture}
      resizeMode="contain"
      style={[styles.picture, { transform: [{ rotate: `${heading}deg` }] }]}
    />
  );
};

const CURSOR: ItemMark = { icon: GorlinIcons.Cursor };

/** Tells at a glance what an item is. */
export const SpecialMark = memo(function SpecialMark({ selectedItem }: { selectedItem: SelectedItem }) {
  const mark = chartItemOf(selectedItem)?.mark?.(selectedItem) ?? CURSOR;
  return (
    <View style={styles.box}>
      <Mark {...mark} />
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    width: SIDE,
    height: SIDE,
    alignItems: 'center',
    alignSelf: 'flex-start',
    justifyContent: 'center',
  },
  picture: { width: SIDE, height: '100%' },
  placeIcon: { width: SIDE, height: '100%', borderRadius: SIDE },
});
