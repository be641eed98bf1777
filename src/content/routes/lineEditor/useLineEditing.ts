import { type RefObject, useEffect, useRef, useState } from 'react';
import type { PanResponderGestureState, View } from 'react-native';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { MapPress } from '@/chart/view/usePresses';
import type { MapCommands } from '@/platform/mapRenderer/mapRenderer';
import { useTouchedPosition } from '../editor/chart/useTouchedPosition';
import { generate, TYPES } from '../haptics';
import {
  constructInitialSelection,
  type EditableLine,
  handleMapDelete,
  handleMapPress,
  lineOf,
  moveFeature,
} from './editableLine';
import type { DrawnLine } from './editRouteState';

/** A finger that has moved a point so many times has moved it; before that it only pressed it, to delete it. */
const MOVES = 15;

interface Hold {
  id: string;
  moves: number;
}

interface Options {
  initGeoJson: DrawnLine | undefined;
  selectedItem: SelectedItem | null | undefined;
  /** Gets the line after each change, and nothing while there are fewer than two points. */
  onChange: (line: DrawnLine | undefined) => void;
  area: RefObject<View | null>;
  commands: RefObject<MapCommands | null>;
}

/** Draws a line point by point: a long press adds a point or takes hold of one, which is dragged or else deleted. */
export const useLineEditing = ({ initGeoJson, selectedItem, onChange, area, commands }: Options) => {
  const [first] = useState(() => constructInitialSelection(initGeoJson, selectedItem));
  const [geoJson, setGeoJson] = useState(first.geoJson);
  /** As it was when the finger last left it: what follows from the route isn't worked out while a hand moves it. */
  const [line, setLine] = useState(() => lineOf(first.geoJson));
  const [held, setHeld] = useState<string>();
  // Fingers don't wait for the next drawing.
  const latest = useRef<EditableLine>(geoJson);
  const hold = useRef<Hold>(undefined);
  const isTouched = useRef(false);
  const isFinished = useRef(Promise.resolve());
  const { measure, positionOf, seeRegion } = useTouchedPosition(area, commands);

  const show = (next: EditableLine) => {
    latest.current = next;
    setGeoJson(next);
  };

  const publish = () => {
    const next = lineOf(latest.current);
    setLine(next);
    onChange(next);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: what the editor begins with, once
  useEffect(() => {
    if (first.destructedGeojson) {
      onChange(first.destructedGeojson);
    }
  }, []);

  const onLongPress = ({ event, features }: MapPress) => {
    const pressed = handleMapPress(event.geometry.coordinates, features, latest.current);
    generate(TYPES.IMPACT);
    const id = pressed.capturedFeatureId;
    if (!id) {
      return;
    }
    measure();
    // A new point stays where it was put.
    hold.current = { id, moves: pressed.isNew ? MOVES + 1 : 0 };
    setHeld(id);
    if (pressed.isNew) {
      show(pressed.newGeoJson);
      publish();
    }
    if (!isTouched.current) {
      // Lifted while the map was still looking for what lies there.
      release();
    }
  };

  const touch = () => {
    isTouched.current = true;
  };

  const follow = (gesture: PanResponderGestureState) => {
    const moved = hold.current;
    if (!moved || gesture.numberActiveTouches !== 1) {
      return;
    }
    moved.moves += 1;
    isFinished.current = positionOf(gesture).then((position) => {
      if (position && hold.current === moved) {
        show(moveFeature(position, moved.id, latest.current).newGeoJson);
      }
    });
  };

  const release = async () => {
    isTouched.current = false;
    await isFinished.current;
    const put = hold.current;
    if (put) {
      hold.current = undefined;
      setHeld(undefined);
      if (put.moves <= MOVES) {
        show(handleMapDelete(put.id, latest.current));
      }
      publish();
    }
  };

  return { geoJson, line, held, onLongPress, touch, follow, release, seeRegion };
};
