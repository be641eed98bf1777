import type { ReactNode } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsTablet } from '@/core/deviceState/screenSize';
import { useGorlinTheme } from '@/design';
import { type CardSize, cardWidth } from './cardMeasures';
import { PreviewCard, type PreviewItem } from './PreviewCard';

interface Props {
  data: readonly PreviewItem[];
  /** A strip that scrolls sideways, as a part of a page. */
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
  const isTablet = useIsTablet();
  const columns = isTablet && !horizontal ? 2 : 1;
  const card = cardWidth(size, { side: Math.min(width, height), isTablet, isStrip: horizontal });
  const all = { width: columns * (card + 2 * BESIDE) };
  return (
    <FlatList
      // The platform's list can't change its columns.
      key={columns}
      numColumns={columns}
      horizontal={horizontal}
      data={data}
      keyExtractor={({ title }, index) => `#${title}${index}`}
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: backgroundColor ?? surface }}
      contentContainerStyle={
        horizontal
          ? styles.strip
          : [styles.column, { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 30 }]
      }
      columnWrapperStyle={columns > 1 ? all : undefined}
      ListHeaderComponent={
        horizontal && !customHeader ? null : <View style={horizontal ? undefined : all}>{customHeader}</View>
      }
      ListFooterComponent={
        customFooter ? <View style={horizontal ? undefined : all}>{customFooter}</View> : null
      }
      renderItem={({ item }) => (
        <View style={horizontal ? styles.inStrip : styles.inColumn}>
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
