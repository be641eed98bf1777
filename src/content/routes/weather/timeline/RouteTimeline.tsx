import { useEffect, useMemo, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { getWindOverlayTime, setWindOverlayTime } from '@/features/weather/overlay/weatherOverlayState';
import { i18n, t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { hours } from '@/measures/time';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { setRouteMarkerPosition } from '../../routesState';
import { getRouteDuration } from '../../routeTravel';
import { toPosition } from '../routePoints';
import {
  getCurrentBoundaries,
  getCurrentMarkerPosition,
  getTimeByTimelinePosition,
  getTotalDistanceBetweenPoints,
  mapPointsByDistance,
} from './boatOnRoute';
import { DayCardView, useStripeColor } from './DayCardView';
import { HourStrip } from './HourStrip';
import { getRouteTimelineDayCards } from './timelineDays';

interface Props {
  route: readonly Coordinates[];
  /** Knots; more than 0. */
  speed: number;
  /** Milliseconds since 1970; now without it. */
  departureTime?: number;
  /** Points from the left edge to the mark. */
  scrubberOffset: number;
}

/** From the departure to the arrival: moves the weather on the chart, and the boat along its route. */
export const RouteTimeline = ({ route, speed, departureTime, scrubberOffset: cardWidth }: Props) => {
  const dispatch = useAppDispatch();
  const { backgroundBlack } = useComposedTheme().colors;
  const stripe = useStripeColor();
  const [now] = useState(Date.now);
  const start = departureTime ?? now;
  const trip = useMemo(() => {
    const geometry = { coordinates: route.map(toPosition) };
    const duration = getRouteDuration(route, speed);
    return {
      duration,
      length: getTotalDistanceBetweenPoints({ geometry }),
      segments: mapPointsByDistance({ geometry }),
      cards: getRouteTimelineDayCards(start, duration, i18n),
    };
  }, [route, speed, start]);
  const range = trip.cards.length * cardWidth;
  const list = useRef<ScrollView>(null);
  const offset = useRef(0);

  useEffect(() => {
    dispatch(setWindOverlayTime(start));
    dispatch(setRouteMarkerPosition(toPosition(route[0] ?? [])));
  }, [dispatch, route, start]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    offset.current = Math.min(Math.max(nativeEvent.contentOffset.x, 0), range);
    const time = getTimeByTimelinePosition(offset.current, (trip.duration * 1000) / range, start);
    dispatch(setWindOverlayTime(time));
    const distance = (offset.current / range) * trip.length;
    const segment = getCurrentBoundaries(distance, trip.segments);
    if (segment) {
      const { currentLongitude, currentLatitude } = getCurrentMarkerPosition(segment, distance);
      dispatch(setRouteMarkerPosition(toPosition([currentLongitude, currentLatitude])));
    }
  };
  const move = (by: number) => {
    offset.current += (hours(by) * range) / (trip.duration * 1000);
    list.current?.scrollTo({ x: offset.current, animated: false });
  };
  const end = <View style={{ width: cardWidth, backgroundColor: stripe }} />;
  return (
    <HourStrip
      ref={list}
      slider={{ name: t('weather_word'), time: useSelector(getWindOverlayTime), move }}
      onScroll={onScroll}
      style={[StyleSheet.absoluteFill, { backgroundColor: backgroundBlack }]}
    >
      {end}
      {trip.cards.map(({ last, ...day }) => (
        <DayCardView
          key={last ? 'arrival' : day.subtitle}
          {...day}
          isRight={last}
          style={{ width: cardWidth }}
        />
      ))}
      {end}
    </HourStrip>
  );
};
