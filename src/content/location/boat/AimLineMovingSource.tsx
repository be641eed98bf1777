import { memo, useMemo } from 'react';
import { useSelector, useStore } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { getBoundsForPoint } from '@/chart/camera/viewport';
import {
  ORVANE_MAP_BOUNDS_RATIO_THRESHOLD,
  ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD,
} from '@/chart/mapConstants';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { getAverageSpeed, type LocationRecord } from '@/core/location/locationState';
import { getNavigationLineDistanceSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getLiveRouteData } from '../../routes/liveRoute/liveRouteData';
import { AIM_LINE_FEATURES, getAimLineBoundsRatio, getBoundsForPolygon, getGeoJson } from './aimLineShape';
import { aimLineStyles } from './aimLineStyles';

const isKind = (kind: string) => ['==', ['get', 'type'], kind];
const IS_DISTANCE = isKind(AIM_LINE_FEATURES.DISTANCE_ARC);
const IS_DEGREE = isKind(AIM_LINE_FEATURES.DEGREE_ARC);
const IS_COURSE = isKind(AIM_LINE_FEATURES.COURSE_INDICATOR);

/** Far out it would be a blot. The screen counts as it is when the boat has moved. */
const useShape = (location: LocationRecord) => {
  const { getState } = useStore<RootState>();
  const speed = useSelector(getAverageSpeed);
  const hours = useSelector(getNavigationLineDistanceSetting);
  const unit = useSelector(getVerticalUnitsSetting);
  const course = useSelector(getLiveRouteData)?.courseToWaypoint;
  return useMemo(() => {
    const { center, zoom } = getCamera(getState());
    if (speed <= ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD || !center || zoom === undefined) {
      return undefined;
    }
    const shape = getGeoJson({ ...location, speed }, hours, course, unit);
    const ratio = getAimLineBoundsRatio(getBoundsForPolygon(shape), getBoundsForPoint(center, zoom));
    return ratio > ORVANE_MAP_BOUNDS_RATIO_THRESHOLD ? { shape, hasCourse: course !== undefined } : undefined;
  }, [getState, location, speed, hours, course, unit]);
};

/** How far the boat comes in the time that the user has chosen, under way. */
export const AimLineMovingSource = memo(function AimLineMovingSource({
  location,
}: {
  location: LocationRecord;
}) {
  const styles = aimLineStyles(useComposedTheme());
  const figure = useShape(location);
  if (!figure) {
    return null;
  }
  const layer = (id: keyof typeof styles, filter?: unknown[]) => ({
    id,
    filter,
    style: styles[id],
  });
  return (
    <ShapeSource id="AIM_LINE_SOURCE" shape={figure.shape}>
      <MapLayer type="symbol" {...layer('AIM_LINE_DISTANCE_ARC_LABEL_TIME')} />
      <MapLayer type="symbol" {...layer('AIM_LINE_DISTANCE_ARC_LABEL_RADIUS', IS_DISTANCE)} />
      <MapLayer type="symbol" {...layer('AIM_LINE_DEGREE_ARC_LABEL_NUMBER', IS_DEGREE)} />
      <MapLayer type="symbol" {...layer('AIM_LINE_DEGREE_ARC_LABEL_MARKER', IS_DEGREE)} />
      <MapLayer type="line" {...layer('AIM_LINE_DISTANCE_ARC', IS_DISTANCE)} />
      {figure.hasCourse ? <MapLayer type="symbol" {...layer('COURSE_INDICATOR', IS_COURSE)} /> : null}
    </ShapeSource>
  );
});
