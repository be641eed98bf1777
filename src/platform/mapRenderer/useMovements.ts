import type { ViewStateChangeEvent } from '@maplibre/maplibre-react-native';
import { useCallback, useRef } from 'react';
import { type GestureResponderEvent, type NativeSyntheticEvent, Platform } from 'react-native';
import { freeMiddleOf } from './freeMiddle';
import type { Edges, MapRegionEvent, MapViewProps } from './mapRenderer';
import { pointOnEarth } from './pointOnEarth';

const toRegion = (state: ViewStateChangeEvent, inset: Edges): MapRegionEvent => {
  const [west, south, east, north] = state.bounds;
  return {
    type: 'Feature',
    // The package tells the middle of what the last command has left free, which needn't be free by now.
    geometry: pointOnEarth(freeMiddleOf(state, inset)),
    properties: {
      zoomLevel: state.zoom,
      heading: state.bearing,
      pitch: state.pitch,
      visibleBounds: [
        [west, south],
        [east, north],
      ],
      isUserInteraction: state.userInteraction,
    },
  };
};

interface Movement {
  isTouched: boolean;
  /** We have sent the chart somewhere since it was touched last. */
  isSent: boolean;
  isByHand: boolean;
  /** Where the chart has come to, until it rests. */
  latest?: ViewStateChangeEvent;
  /** A beginning that nobody has been told of yet. */
  held?: ViewStateChangeEvent;
}

type Listeners = Pick<MapViewProps, 'onRegionWillChange' | 'onRegionIsChanging' | 'onRegionDidChange'>;
type NativeEvent = NativeSyntheticEvent<ViewStateChangeEvent>;

/**
 * Makes of the package's reports movements that begin, end, and are somebody's:
 * - Where a command of ours meets a chart that still glides, the package takes the whole movement for the hand's, and
 *   following would end where it has just begun.
 * - On Android it counts commands among what the user does, but calls them animated. One may come amid a tap.
 * - A finger that slips a little begins a movement on Android, though the chart stays, and no end comes. So a beginning
 *   waits until the chart has moved. What ends before that was under way before.
 * - A touch ends each movement on an iPhone, and of most the package doesn't tell the end.
 */
export const useMovements = (contentInset: Edges, listeners: Listeners) => {
  const { current: movement } = useRef<Movement>({ isTouched: false, isSent: false, isByHand: false });
  const tell = (event: keyof Listeners, state: ViewStateChangeEvent) =>
    listeners[event]?.(toRegion(state, contentInset));
  const withMover = (state: ViewStateChangeEvent) => ({
    ...state,
    userInteraction: state.userInteraction && movement.isByHand,
  });
  const end = (state: ViewStateChangeEvent) => {
    movement.held = undefined;
    movement.latest = undefined;
    tell('onRegionDidChange', state);
  };
  const feel = ({ nativeEvent }: GestureResponderEvent) => {
    const wasTouched = movement.isTouched;
    // Another finger may rest on the sheet.
    movement.isTouched = nativeEvent.touches.some(({ target }) => target === nativeEvent.target);
    if (movement.isTouched && !wasTouched) {
      movement.isSent = false;
      if (Platform.OS === 'ios' && movement.latest) {
        end(movement.latest);
      }
    }
  };

  const noteCommand = useCallback(() => {
    if (!movement.isTouched) {
      movement.isSent = true;
      movement.isByHand = false;
    }
  }, [movement]);

  return {
    noteCommand,
    handlers: {
      onTouchStart: feel,
      onTouchEnd: feel,
      onTouchCancel: feel,
      onRegionWillChange: ({ nativeEvent: state }: NativeEvent) => {
        const isGesture = state.userInteraction && !(Platform.OS === 'android' && state.animated);
        movement.held = { ...state, userInteraction: isGesture && !movement.isSent };
      },
      onRegionIsChanging: ({ nativeEvent: state }: NativeEvent) => {
        if (movement.held) {
          movement.isByHand = movement.held.userInteraction;
          tell('onRegionWillChange', movement.held);
          movement.held = undefined;
        }
        movement.latest = withMover(state);
        tell('onRegionIsChanging', movement.latest);
      },
      onRegionDidChange: ({ nativeEvent: state }: NativeEvent) => end(withMover(state)),
    },
  };
};
