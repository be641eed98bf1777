import { useEffect, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useAppDispatch } from '@/core/store/hooks';
import { i18n } from '@/i18n/texts';
import { PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { WeatherAlongTheRoute } from '@/ui/testIds/weather';
import {
  calcDayOffset,
  type DayCard,
  getTimelineCards,
  TIME_PIXEL_RATIO,
  TIMELINE_CARD_WIDTH,
  TIMELINE_DAYS,
} from './timelineDays';
import { setWindOverlayTime } from './weatherOverlayState';

const DaysTimelineCard = ({ card, isOdd }: { card: DayCard; isOdd: boolean }) => {
  const { background, disabled, textSecondary } = useComposedTheme().colors;
  return (
    <View
      style={[styles.card, { backgroundColor: isOdd ? disabled : background }, card.disabled && styles.past]}
    >
      <PaperText numberOfLines={1} style={styles.text}>
        {card.title.toUpperCase()}
      </PaperText>
      <PaperText numberOfLines={1} style={[styles.text, { color: textSecondary }]}>
        {card.subtitle}
      </PaperText>
    </View>
  );
};

/** Chooses the hour of the weather on the chart: the days move past a mark in the middle. */
export const OverlayTimeline = () => {
  const dispatch = useAppDispatch();
  const { background, disabled, primary } = useComposedTheme().colors;
  const { width: windowWidth } = useWindowDimensions();
  const [{ now, cards }] = useState(() => ({ now: Date.now(), cards: getTimelineCards(true, i18n) }));
  const start = calcDayOffset(now, TIMELINE_DAYS);
  const list = useRef<ScrollView>(null);
  /** From the left edge to the mark; 0 before the first layout. */
  const middle = useRef(0);

  useEffect(() => {
    dispatch(setWindOverlayTime(now));
  }, [dispatch, now]);

  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const half = nativeEvent.layout.width / 2;
    if (half !== middle.current) {
      middle.current = half;
      list.current?.scrollTo({ x: (now - start) / TIME_PIXEL_RATIO - half, animated: false });
    }
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Some report the list's own beginning before it was laid out.
    if (middle.current > 0) {
      dispatch(setWindOverlayTime(start + (nativeEvent.contentOffset.x + middle.current) * TIME_PIXEL_RATIO));
    }
  };
  return (
    <View style={[styles.bar, { backgroundColor: background }]} onLayout={onLayout}>
      <ScrollView
        ref={list}
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={100}
        onScroll={onScroll}
        testID={WeatherAlongTheRoute.TIME_SLIDER}
      >
        {cards.map((card, index) => (
          <DaysTimelineCard key={card.subtitle} card={card} isOdd={index % 2 === 1} />
        ))}
        <View style={{ width: windowWidth / 2, backgroundColor: disabled }} />
      </ScrollView>
      <View style={[styles.mark, { backgroundColor: primary }]} />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { height: 60 },
  card: { width: TIMELINE_CARD_WIDTH, height: 60, paddingHorizontal: 15, justifyContent: 'center' },
  past: { opacity: 0.5 },
  text: { fontSize: 15, fontWeight: '500' },
  mark: {
    position: 'absolute',
    left: '50%',
    marginLeft: -1,
    width: 2,
    height: '100%',
    pointerEvents: 'none',
  },
});
