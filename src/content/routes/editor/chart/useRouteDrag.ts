import type { FeatureCollection } from 'geojson';
import { type RefObject, useEffect, useRef, useState } from 'react';
import type { PanResponderGestureState, View } from 'react-native';
import { useSelector } from 'react-redux';
import { EDITABLE_ROUTE_FEATURES } from '@/chart/mapConstants';
import type { MapPress } from '@/chart/view/usePresses';
import { store } from '@/core/store/holder';
import type { Coordinates } from '@/measures/geodesy';
import type { FoundFeature, MapCommands, ShapeCommands } from '@/platform/mapRenderer/mapRenderer';
import { generate, TYPES } from '../../haptics';
import type { RouteLegsGroup } from '../../legsGroups';
import { mongoObjectId } from '../../routePoints';
import { onHandleAddPoint, onHandleMovePoint, onLongPress, type PressedLine } from '../editRouteActions';
import { findFeature } from '../findFeature';
import {
  getAutoRouteLoadingState,
  getCurrentRouteGroupType,
  getRouteLegsGroups,
  getRoutePlaces,
  getTempStartingPlace,
} from '../routeEditorState';
import {
  type EditRouteConfiguration,
  getEditRouteConfiguration,
  getEmptyFeatureCollection,
  moveFeature,
} from './dragPreview';
import { SELECTED_LINE_LAYER } from './EditorSources';
import { useTouchedPosition } from './useTouchedPosition';

/** A point in the user's hand, and what the release makes of it. */
interface Captured {
  id: string;
  /** The route has had it before. */
  isOld: boolean;
  /** Where a new one goes in. */
  line?: PressedLine;
  configuration: EditRouteConfiguration;
  /** Where it is taken. */
  preview: FeatureCollection;
}

const NOTHING = getEmptyFeatureCollection();
const NO_GROUPS: RouteLegsGroup[] = [];
/** Of the finger, in points. */
const REACH = 21;

const lastLine = (groups: readonly RouteLegsGroup[]): PressedLine | undefined => {
  const last = groups.at(-1);
  return last && { properties: { id: last.groupId } };
};

/** Follows the finger that has taken hold of a point of the route, or of a new one. */
export const useRouteDrag = (area: RefObject<View | null>, commands: RefObject<MapCommands | null>) => {
  const [captured, setCaptured] = useState<Captured>();
  const [isHeld, setIsHeld] = useState(false);
  // Fingers don't wait for the next drawing.
  const inHand = useRef<Captured>(undefined);
  const isTouched = useRef(false);
  const previewRef = useRef<ShapeCommands>(null);
  const position = useRef<Coordinates>([]);
  const { measure, positionOf, seeRegion } = useTouchedPosition(area, commands);
  const isFinished = useRef(Promise.resolve());

  /** The selected leg hears no taps, but it can be taken hold of. */
  const selectedLineAt = async ({ properties }: MapPress['event']): Promise<FoundFeature | undefined> => {
    const { screenPointX: x, screenPointY: y } = properties;
    const edges = [y + REACH, x + REACH, y - REACH, x - REACH] as const;
    const found = await commands.current?.featuresInRect(edges, [SELECTED_LINE_LAYER]).catch(() => []);
    return found?.[0];
  };

  const capture = async (press: MapPress) => {
    const { dispatch, getState } = store();
    const point = findFeature(EDITABLE_ROUTE_FEATURES.POINT, press);
    const pressed = point
      ? undefined
      : (findFeature(EDITABLE_ROUTE_FEATURES.LINESTRING, press) ?? (await selectedLineAt(press.event)));
    dispatch(onLongPress());
    generate(TYPES.IMPACT);
    const state = getState();
    const groups = getRouteLegsGroups(state);
    const id = typeof point?.properties?.id === 'string' ? point.properties.id : mongoObjectId();
    const configuration = getEditRouteConfiguration(
      groups,
      getRoutePlaces(state),
      id,
      !point && !pressed,
      getCurrentRouteGroupType(state),
      pressed,
      getTempStartingPlace(state),
    );
    position.current = press.event.geometry.coordinates;
    measure();
    const next: Captured = {
      id,
      isOld: Boolean(point),
      line: pressed ?? lastLine(groups),
      configuration,
      preview: moveFeature(position.current, configuration),
    };
    inHand.current = next;
    setCaptured(next);
    setIsHeld(true);
    if (!isTouched.current) {
      // Lifted while the map was still looking for what lies there.
      await release();
    }
  };

  const touch = () => {
    isTouched.current = true;
  };

  const follow = (gesture: PanResponderGestureState) => {
    const moved = inHand.current;
    if (!moved || gesture.numberActiveTouches !== 1) {
      return;
    }
    isFinished.current = positionOf(gesture).then((found) => {
      if (found && inHand.current === moved) {
        position.current = found;
        previewRef.current?.setShape(moveFeature(found, moved.configuration));
      }
    });
  };

  const release = async () => {
    isTouched.current = false;
    await isFinished.current;
    const put = inHand.current;
    if (!put) {
      return;
    }
    inHand.current = undefined;
    const { dispatch } = store();
    dispatch(
      put.isOld ? onHandleMovePoint(position.current, put.id) : onHandleAddPoint(position.current, put.line),
    );
    setIsHeld(false);
  };

  // The point stays where it was put until the route has taken it over, however long the router thinks. By then another
  // one may be in the user's hand.
  const groups = useSelector(getRouteLegsGroups);
  const lone = useSelector(getTempStartingPlace);
  const isLoading = useSelector(getAutoRouteLoadingState);
  const shown = useRef({ groups, lone });
  useEffect(() => {
    const hasChanged = shown.current.groups !== groups || shown.current.lone !== lone;
    shown.current = { groups, lone };
    if (!isHeld && (hasChanged || !isLoading)) {
      setCaptured(undefined);
    }
  }, [groups, lone, isLoading, isHeld]);

  return {
    isHeld,
    seeRegion,
    touch,
    capture,
    follow,
    release,
    capturedFeatureId: captured?.id,
    legsGroupsInEdit: captured?.configuration.legsGroupsInEdit ?? NO_GROUPS,
    preview: captured?.preview ?? NOTHING,
    previewRef,
  };
};
