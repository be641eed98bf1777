import type { ReactNode } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGorlinTheme } from '@/design';
import { platform } from '@/platform';
import { type CardSize, cardWidth } from './cardMeasures';
import { PreviewCard, type PreviewItem } from './PreviewCard';

interface Props {
  data: readonly PreviewItem[];
  /** A strip that scrolls sideways. Tablets have the room to show everything at once. */
  horizontal?: boolean;
  size?: CardSize;
  backgroundColor?: string;
  /** Before the first card, and after the last one. */
  customHeader?: ReactNode;
  customFooter?: ReactNode;
  /** Tells how far the cards have been scrolled down. */
  onScroll?: (offset: number) => void;
}

/** Cards with pictures, below each other; on tablets two side by side. */
export const GorlinPreviewList = ({
  data,
  horizontal = false,
  size = 'large',
  backgroundColor,
  customHeader,
  customFooter,
  onScroll,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { width, height } = useWindowDimensions();
  const { left, right, bottom } = useSafeAreaInsets();
  const isTablet = platform().device.isTablet();
  const isStrip = horizontal && !isTablet;
  const columns = isTablet ? 2 : 1;
  const card = cardWidth(size, { side: Math.min(width, height), isTablet, isStrip });
  const all = { width: columns * (card + 2 * BESIDE) };
  return (
    <FlatList
      // The platform's list can't change its columns.
      key={columns}
      numColumns={columns}
      horizontal={isStrip}
      // What would be a strip is a part of a page, which scrolls.
      scrollEnabled={isStrip || !horizontal}
      data={data}
      keyExtractor={({ title }, index) => `#${title}${index}`}
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: backgroundColor ?? surface }}
      contentContainerStyle={
        isStrip
          ? styles.strip
          : [styles.column, { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 30 }]
      }
      columnWrapperStyle={columns > 1 ? all : undefined}
      ListHeaderComponent={
        isStrip && !customHeader ? null : <View style={isStrip ? undefined : all}>{customHeader}</View>
      }
      ListFooterComponent={
        customFooter ? <View style={isStrip ? undefined : all}>{customFooter}</View> : null
      }
      renderItem={({ item }) => (
        <View style={isStrip ? styles.inStrip : styles.inColumn}>
          <PreviewCard item={item} size={size} width={card} />
        </View>
      )}
      scrollEventThrottle={16}
      onScroll={onScroll && (({ nativeEvent }) => onScroll(nativeEvent.contentOffset.y))}
    />
  );
};

const BESIDE = 8;

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 20, paddingTop: 16 },
  strip: { gap: 12, paddingHorizontal: 16 },
  inColumn: { marginHorizontal: BESIDE },
  inStrip: { marginTop: 8, marginBottom: 12 },
});
