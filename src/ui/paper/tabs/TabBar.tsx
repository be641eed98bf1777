import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { PaperText } from '../text/PaperText';
import { PaperRectRipple } from '../touch/PaperRectRipple';

export interface TabBarProps {
  items: readonly string[];
  /** Told the place of the pressed tab. The owner hands it back in as the selected one. */
  onChange: (index: number) => void;
  selectedIndex?: number;
  /** Gives each tab a fixed share of the width, and scrolls. */
  scrollable?: boolean;
  barColor: string;
  indicatorColor: string;
  activeTextColor: string;
  inactiveTextColor: string;
}

/** A tension of 300 and a friction of 20, in the units of the interface thread. */
const SPRING = { stiffness: 1171, damping: 61, mass: 1 };

export const TabBar = ({
  items,
  onChange,
  selectedIndex = 0,
  scrollable = false,
  barColor,
  indicatorColor,
  activeTextColor,
  inactiveTextColor,
}: TabBarProps) => {
  const [barWidth, setBarWidth] = useState(0);
  const width = scrollable ? 0.4 * barWidth : barWidth / items.length;
  const place = useSharedValue(selectedIndex);
  useEffect(() => {
    place.value = withSpring(selectedIndex, SPRING);
  }, [selectedIndex, place]);
  const sliding = useAnimatedStyle(
    () => ({ transform: [{ translateX: place.value * width }] }),
    [place, width],
  );

  return (
    <ScrollView
      horizontal
      scrollEnabled={scrollable}
      showsHorizontalScrollIndicator={false}
      style={[styles.bar, { backgroundColor: barColor }]}
      onLayout={({ nativeEvent }) => setBarWidth(nativeEvent.layout.width)}
    >
      <View role="tablist" style={styles.tabs}>
        {items.map((label, index) => (
          <PaperRectRipple
            key={label}
            role="tab"
            aria-selected={index === selectedIndex}
            style={[styles.tab, { width }]}
            onPress={() => onChange(index)}
          >
            <PaperText
              numberOfLines={1}
              suppressHighlighting
              style={{ color: index === selectedIndex ? activeTextColor : inactiveTextColor }}
            >
              {label.toUpperCase()}
            </PaperText>
          </PaperRectRipple>
        ))}
        <Animated.View style={[styles.indicator, { width, backgroundColor: indicatorColor }, sliding]} />
      </View>
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  bar: { flexGrow: 0, height: 48 },
  tabs: { flexDirection: 'row' },
  tab: { height: 48, alignItems: 'center', justifyContent: 'center' },
  indicator: { position: 'absolute', left: 0, bottom: 0, height: 2 },
});
