import { line } from 'd3-shape';
import { useEffect, useMemo, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useSelector } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { getColor } from '@/chart/mapColors';
import { API } from '@/core/config';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { useGorlinTheme } from '@/design';
import { lineOf } from '@/measures/geodesy';
import { platform } from '@/platform';
import type { Place } from '../../places/place';
import type { Track } from '../track';
import { PlaceMarks } from './PlaceMarks';
import { frameOf } from './trackFrame';

/** Points that a line is wide on the chart, which gives widths for zoom 9 and 17. */
const widthAt = (zoom: number, from: number, to: number) =>
  from + (to - from) * Math.min(1, Math.max(0, (zoom - 9) / 8));

interface Props {
  track: Track;
  /** Shown with it, where they lie in the picture. */
  places?: readonly Place[];
  width?: number;
  height?: number;
  /** Points at its foot that something else will cover. */
  covered?: number;
  testID?: string;
}

/** The chart beneath the track, once it has been drawn. */
const useChartPicture = (frame: ReturnType<typeof frameOf>, width: number, height: number) => {
  const styleURL = useSelector(getTelvarStyleURL) || API.ORVANE_STYLE_URL;
  const [drawn, setDrawn] = useState<string>();
  useEffect(() => {
    let isWanted = true;
    if (frame) {
      const { center, zoom } = frame;
      platform()
        .mapRenderer.drawSnapshot({ styleURL, width, height, area: { center, zoom } })
        .then((address) => isWanted && setDrawn(address), dispatchCatchError);
    }
    return () => {
      isWanted = false;
    };
  }, [frame, styleURL, width, height]);
  return drawn;
};

/** A small, still picture of where a track went. */
export const TracksMapThumbnail = ({
  track,
  places = [],
  width = 95,
  height = 90,
  covered = 0,
  testID,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const coordinates = lineOf(track);
  const frame = useMemo(
    () => frameOf(coordinates ?? [], width, height, covered),
    [coordinates, width, height, covered],
  );
  const way = useMemo(() => {
    const points = frame ? (coordinates ?? []).map(frame.pointOf) : [];
    return line<{ x: number; y: number }>(
      ({ x }) => x,
      ({ y }) => y,
    ).digits(1)(points);
  }, [frame, coordinates]);
  const chart = useChartPicture(frame, width, height);
  const zoom = frame?.zoom ?? 0;
  const trackWidth = widthAt(zoom, 3, 5);
  return (
    <View testID={testID} style={[styles.frame, { width, height, backgroundColor: surface }]}>
      {chart ? <Image source={{ uri: chart }} style={{ width, height }} /> : null}
      <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
        <Path
          d={way ?? undefined}
          fill="none"
          stroke={getColor('TRACK')}
          strokeOpacity={0.5}
          strokeWidth={trackWidth}
          strokeDasharray={[trackWidth, trackWidth / 2]}
          strokeLinejoin="round"
        />
        <Path
          d={way ?? undefined}
          fill="none"
          stroke={getColor('ROUTE_OUTLINE')}
          strokeWidth={widthAt(zoom, 4, 1)}
          strokeLinejoin="round"
        />
      </Svg>
      {frame ? <PlaceMarks places={places} pointOf={frame.pointOf} width={width} height={height} /> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
});
