import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCamera, type ShownCamera } from '@/chart/camera/camera';
import { getMapStyleTypes } from '@/chart/camera/mapSelectors';
import { MapStyleType } from '@/chart/camera/mapState';
import type { RegionEvent } from '@/chart/camera/regionEvents';
import { mapEvents } from '@/chart/mapEvents';
import { t } from '@/i18n/texts';
import {
  DISTANCE_UNITS,
  type DistanceUnit,
  metersPerPixel,
  metersToFeets,
  metersToNauticalMiles,
} from '@/measures/units';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';

/** Points that the ruler has at most, but for the closest views. */
const LONGEST_RULER = 100;
/** Metres, beyond which sailors count in nautical miles. */
const LONGEST_SHORT_SPAN = 1500;
const STEPS = [10, 5, 3, 2, 1];

const inUnit = (span: number, unit: DistanceUnit): [value: number, unit: string] => {
  if (span > LONGEST_SHORT_SPAN) {
    return [metersToNauticalMiles(span), 'nm'];
  }
  return unit === DISTANCE_UNITS.FEET ? [metersToFeets(span), 'ft'] : [span, 'm'];
};

const roundLength = (value: number) => {
  const power = 10 ** (String(Math.trunc(value)).length - 1);
  return power * (STEPS.find((step) => value / power >= step) ?? 1);
};

/** A round length, and how long it is on the screen. */
export const getRuler = (latitude: number, zoom: number, unit: DistanceUnit) => {
  const [value, name] = inUnit(metersPerPixel(latitude, zoom) * LONGEST_RULER, unit);
  const length = roundLength(value);
  return { width: (LONGEST_RULER * length) / value, label: `${length} ${name}` };
};

/** So little changes no ruler by a point: a chart that is only drawn about leaves it alone. */
const hasSameScale = (a: RegionEvent | undefined, b: RegionEvent) =>
  a !== undefined &&
  Math.abs(a.properties.zoomLevel - b.properties.zoomLevel) < 0.01 &&
  Math.abs(a.geometry.coordinates[1] - b.geometry.coordinates[1]) < 0.1;

/** What the map shows while it moves and after; the camera alone knows neither a pinch nor what was fitted in. */
export const useShownCamera = (): ShownCamera => {
  const camera = useSelector(getCamera);
  const [shown, setShown] = useState<ShownCamera>();
  const last = useRef<RegionEvent>(undefined);
  useEffect(() => {
    const subscription = mapEvents.addListener('onRegionIsChanging', (region) => {
      if (!hasSameScale(last.current, region)) {
        last.current = region;
        setShown({ center: region.geometry.coordinates, zoom: region.properties.zoomLevel });
      }
    });
    return () => {
      subscription.remove();
    };
  }, []);
  return shown ?? camera;
};

interface Props {
  mapCamera: ShownCamera;
  verticalUnits: DistanceUnit;
  testID: string;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    container: { height: 15, pointerEvents: 'none' },
    line: { height: 15, borderBottomWidth: 1, borderRightWidth: 1, borderColor: colors.textAttribution },
    label: {
      position: 'absolute',
      top: 0,
      left: 0,
      paddingBottom: 10,
      fontSize: 8,
      lineHeight: 12,
      color: colors.textAttribution,
    },
  });

export const OrvaneMapControlsScaleBar = withThemedStyles(createStyles)(function ScaleBar({
  styles,
  mapCamera: { center, zoom = 0 },
  verticalUnits,
  testID,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { width, label } = getRuler(center?.[1] ?? 0, zoom, verticalUnits);
  return (
    <View style={styles.container} testID={computeTestID(testID, label)}>
      <View style={[styles.line, { width }]} testID={computeTestID(testID, verticalUnits)} />
      <PaperText style={styles.label} numberOfLines={1}>
        {label}
      </PaperText>
    </View>
  );
});

const attributionStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({ text: { padding: 1, fontSize: 6, lineHeight: 8, color: colors.textAttribution } });

/** Whose data the chart is made of. */
export const OrvaneMapControlBottomAttribution = withThemedStyles(attributionStyles)(function Attribution({
  styles,
}: ThemedStyles<ReturnType<typeof attributionStyles>>) {
  const hasSatellite = useSelector(getMapStyleTypes).includes(MapStyleType.Satellite);
  const year = new Date().getFullYear();
  return (
    <PaperText style={styles.text}>
      {t(hasSatellite ? 'map_copyright_satellite_enabled' : 'map_copyright', { year })}
    </PaperText>
  );
});
