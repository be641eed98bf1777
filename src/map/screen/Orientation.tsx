import { useEffect, useRef } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { mapEvents } from '@/chart/mapEvents';
import { setMapOverlayClosedState } from '@/chart/modes/overlayActions';
import { getOrientation, getOrientationAccuracy, onOrientationChange } from '@/core/deviceState/orientation';
import { getIsInBackground } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppDispatch, AppThunk } from '@/core/store/types';
import { throttled } from '@/measures/time';
import { platform } from '@/platform';

/** Degrees. */
const LEAST_TURN = 5;
const STORE_INTERVAL = 1000;
const OVERLAY_DELAY = 100;

export const onOrientationChangeWithCheck =
  (orientation: number, accuracy: number): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    if (getOrientation(state) !== orientation || getOrientationAccuracy(state) !== accuracy) {
      dispatch(onOrientationChange({ orientation, accuracy }));
    }
  };

/** Listens to how the device is held and where it points. Draws nothing. */
export const Orientation = () => {
  const dispatch = useDispatch<AppDispatch>();
  const isInBackground = useSelector(getIsInBackground);
  const held = useRef('');

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const { orientation } = platform();
    orientation.initial().then((initial) => {
      held.current ||= initial;
    });
    const stop = orientation.subscribe((changed) => {
      if (changed !== held.current) {
        held.current = changed;
        const isOnMap = navigationUtils.getCurrentRoute() === 'MapWrapperScreen';
        timer = setTimeout(() => isOnMap && dispatch(setMapOverlayClosedState()), OVERLAY_DELAY);
      }
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [dispatch]);

  useEffect(() => {
    if (isInBackground) {
      return undefined;
    }
    const store = throttled((heading: number, accuracy: number) => {
      dispatch(onOrientationChangeWithCheck(heading, accuracy));
    }, STORE_INTERVAL);
    const stop = platform().compass.watch(LEAST_TURN, (reading, accuracy) => {
      const heading = Math.round(Math.max(reading, 0));
      mapEvents.emit('onOrientationChange', heading);
      store.call(heading, accuracy);
    });
    return () => {
      stop();
      store.cancel();
    };
  }, [isInBackground, dispatch]);
  return null;
};
