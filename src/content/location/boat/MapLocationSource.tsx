/*
 * Chooses how the boat is put on the chart, or draws nothing while its place or direction isn't a
 * finite number. The direction comes from the fix under way and from the compass at rest. Normally
 * the gliding variant is mounted, but for a while after a change of chart, or without
 * animateCursor, a plain marker stands in. Both use the same layer id for the marker, so one
 * replaces the other and they are not mounted together.
 */
import { memo, useEffect, useMemo, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { LOCATION_MARKER_LAYER_ID } from '@/chart/mapConstants';
import { mapEvents } from '@/chart/mapEvents';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { getOrientation } from '@/core/deviceState/orientation';
import { getIsMoving, type LocationRecord } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getIsRecordingEnabled } from '../../tracks/recording/recordingSelectors';
import { AnimatedAimLineWithCourserSource } from './AnimatedAimLineWithCourserSource';
import { haveLocationAndOrientation } from './vesselGeometry';
import { type VesselStyles, vesselStyles } from './vesselStyles';

/** Milliseconds in which a new chart settles. */
const CHART_CHANGE = 1000;

/**
 * Compares the current style URL with the one that has last settled. The first URL settles without
 * a wait and doesn't count as a change. A further change clears the running timer: with changes at
 * 0 and 600 ms, the chart settles at 1600 ms.
 */
const useIsChartChanging = () => {
  const chart = useSelector(getTelvarStyleURL);
  const [settled, setSettled] = useState(chart);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(chart), settled ? CHART_CHANGE : 0);
    return () => clearTimeout(timer);
  }, [chart, settled]);
  return settled !== undefined && chart !== settled;
};

/** Over ground while the boat moves, by the compass while it lies still. */
const useDirection = (location: LocationRecord | null, isMoving: boolean) => {
  // The store is read on demand rather than subscribed to, so orientation kept there causes no
  // render here.
  const { getState } = useStore<RootState>();
  const [compass, setCompass] = useState(() => getOrientation(getState()));
  useEffect(() => {
    if (isMoving) {
      return undefined;
    }
    // The listener was off while the boat moved, so the compass state may be old; the store's
    // value fills in until the next event.
    setCompass(getOrientation(getState()));
    const subscription = mapEvents.addListener('onOrientationChange', setCompass);
    return () => {
      subscription.remove();
    };
  }, [isMoving, getState]);
  // Undefined under way without a location, which leaves the marker undrawn.
  return isMoving ? location?.heading : compass;
};

interface PlainProps {
  location: LocationRecord;
  rotation: number;
  styles: VesselStyles;
}

/**
 * The shape depends on the plain numbers, so a new record with the same place and rotation gives
 * the source the same object.
 */
const PlainMarker = ({ location: { longitude, latitude }, rotation, styles }: PlainProps) => {
  const shape = useMemo(
    () => collectionOf([pointFeature([longitude, latitude], { rotation })]),
    [longitude, latitude, rotation],
  );
  return (
    <ShapeSource id="LOCATION_SOURCE" shape={shape}>
      <MapLayer id={LOCATION_MARKER_LAYER_ID} type="symbol" style={styles.MARKER} />
    </ShapeSource>
  );
};

interface Props {
  location: LocationRecord | null;
  /** What the user has set. */
  aimLineEnabled: boolean;
  /** Whether the user navigates. */
  transportMode: boolean;
  animateCursor: boolean;
}

/** The boat itself. */
export const MapLocationSource = memo(function MapLocationSource({
  location,
  aimLineEnabled,
  transportMode,
  animateCursor,
}: Props) {
  const isMoving = useSelector(getIsMoving);
  const isRecordingTrack = useSelector(getIsRecordingEnabled);
  const styles = vesselStyles(useComposedTheme());
  const direction = useDirection(location, isMoving);
  const isChartChanging = useIsChartChanging();
  // This return has to stay below the hooks, which must run in the same order in each render.
  if (direction === undefined || !haveLocationAndOrientation(location, direction)) {
    return null;
  }
  // Returning from the plain marker mounts the gliding one anew, so its motion starts at the
  // present fix instead of gliding there from an old one.
  return animateCursor && !isChartChanging ? (
    <AnimatedAimLineWithCourserSource
      {...{ location, styles, direction, isMoving, isRecordingTrack }}
      showAimLine={aimLineEnabled && transportMode}
    />
  ) : (
    <PlainMarker location={location} rotation={direction} styles={styles} />
  );
});
