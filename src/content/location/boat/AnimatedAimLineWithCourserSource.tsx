/*
 * Draws the boat, its accuracy circle and its aim line from two map sources that are moved without
 * React. Renders pass new fixes, directions and zooms through effects to one VesselMotion, and
 * that calls back with a look whenever a frame is worth drawing. The callback writes the look
 * straight into both sources through their refs, so gliding causes no render.
 */
import type { FeatureCollection } from 'geojson';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { getMapCameraZoom } from '@/chart/camera/mapSelectors';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import { LOCATION_MARKER_LAYER_ID } from '@/chart/mapConstants';
import { InRow, MapLayer, ShapeSource } from '@/chart/view/parts';
import type { LocationRecord } from '@/core/location/locationState';
import type { AppDispatch, RootState } from '@/core/store/types';
import type { ShapeCommands } from '@/platform/mapRenderer/mapRenderer';
import { reportAccuracy } from './poorSignal';
import { type Travel, type VesselLook, VesselMotion } from './vesselMotion';
import type { VesselStyles } from './vesselStyles';

/**
 * A zoom of 0 counts as set, since ?? falls through to the map camera on null or undefined alone.
 */
const getZoom = (state: RootState) => getCamera(state).zoom ?? getMapCameraZoom(state);

const toAimLine = ({ line }: VesselLook): FeatureCollection => collectionOf([lineFeature(line)]);
/** The boat is where its aim line begins, so the two never part. */
const toCursor = ({ line: [boat], ...look }: VesselLook) => collectionOf([pointFeature(boat, look)]);

interface Props extends Travel {
  location: LocationRecord;
  styles: VesselStyles;
  /** Degrees. */
  direction: number;
  showAimLine: boolean;
}

/** The boat with its accuracy and its aim line, gliding from fix to fix without a drawing of the screen. */
export const AnimatedAimLineWithCourserSource = ({
  location,
  styles,
  direction,
  showAimLine,
  isMoving,
  isRecordingTrack,
}: Props) => {
  const dispatch = useDispatch<AppDispatch>();
  const zoom = useSelector(getZoom);
  const aimLine = useRef<ShapeCommands>(null);
  const cursor = useRef<ShapeCommands>(null);
  // The state initialiser keeps one motion for as long as the component is mounted, so a new fix
  // glides on from what is shown. The callback reads the refs when it is called, so the motion can
  // exist before the sources do, and a look without a mounted source is dropped.
  const [motion] = useState(
    () =>
      new VesselMotion(location, direction, isMoving, zoom, (look) => {
        aimLine.current?.setShape(toAimLine(look));
        cursor.current?.setShape(toCursor(look));
      }),
  );
  // These shapes keep their identity over later renders. Shapes made anew from props here would
  // compete with what the motion has set since.
  const [first] = useState(() => ({ aimLine: toAimLine(motion.look), cursor: toCursor(motion.look) }));

  useEffect(() => {
    motion.follow(location, direction, { isMoving, isRecordingTrack });
  }, [motion, location, direction, isMoving, isRecordingTrack]);
  // Apart from follow because the circle's radius in pixels depends on the zoom: zooming restarts
  // this glide and leaves that of the position alone.
  useEffect(() => {
    motion.showAccuracy(location, zoom);
    if (location.accuracy !== undefined) {
      dispatch(reportAccuracy(location.accuracy));
    }
  }, [motion, location, zoom, dispatch]);
  // Cancels a frame still asked for, which would otherwise go on asking for the next one after the
  // unmount.
  useEffect(() => () => motion.stop(), [motion]);

  // Hiding by visibility keeps the source mounted, so the motion goes on updating it and the line
  // is in place when it is shown again.
  const aimLineStyle = useMemo(
    () => ({ ...styles.AIM_LINE_STILL, visibility: showAimLine ? 'visible' : 'none' }),
    [styles, showAimLine],
  );
  return (
    <>
      <InRow row="aimLine">
        <ShapeSource ref={aimLine} id="AIM_LINE_STILL_ANIMATED_SOURCE" shape={first.aimLine}>
          <MapLayer id="AIM_LINE_STILL" type="line" style={aimLineStyle} />
        </ShapeSource>
      </InRow>
      <ShapeSource ref={cursor} id="CURSOR_FROM_AIM_LINE_ANIMATED_SOURCE" shape={first.cursor}>
        <InRow row="accuracy">
          <MapLayer id="ACCURACY_CIRCLE" type="circle" style={styles.ACCURACY} />
        </InRow>
        <MapLayer id={LOCATION_MARKER_LAYER_ID} type="symbol" style={styles.MARKER} />
      </ShapeSource>
    </>
  );
};
