import { Image, StyleSheet, View } from 'react-native';
import type { ChartIcon } from '@/chart/selection/chartObjects';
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
        styles.symbol,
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
    <View style={styles.container}>
      {known.map((part, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an object may bear the same symbol twice, in a fixed order
        <ChartSymbol key={index} scale={scale} {...part} />
      ))}
    </View>
  ) : (
    <GorlinIcon name={GorlinIcons.Cursor} size={SIDE} />
  );
};

const styles = StyleSheet.create({
  container: { width: SIDE, height: SIDE },
  symbol: { position: 'absolute', overflow: 'hidden' },
});
