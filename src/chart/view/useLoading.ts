/*
 * Follows the first load of a map through two event handlers and a timer. The start handler places
 * the initial camera and opens the trace; the finish handler ends the waiting, closes the trace,
 * tells the caller and may ask for the position. Both share a ref that the first finish sets,
 * after which either returns at once.
 */
import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import { FIREBASE_TRACE_NAMES } from '@/core/config';
import { store } from '@/core/store/holder';
import { analyticsException } from '@/core/telemetry/reports';
import { startFirebaseTrace, stopFirebaseTrace } from '@/core/telemetry/traces';
import type { MapCommands } from '@/platform/mapRenderer/mapRenderer';
import type { ShownCamera } from '../camera/camera';
import type { Inset } from '../camera/insets';
import { askForPosition } from '../camera/positionPermission';
import { resolveMapIsReady } from './mapIsReady';
import { showInitialCamera } from './useCameraSync';

/** Milliseconds after which whoever waits for the map goes on without it. */
const LOADING_TIMEOUT = 12_000;
const { CHARTS_IS_READY } = FIREBASE_TRACE_NAMES.TELVAR;

interface Options {
  initialCamera?: ShownCamera;
  padding: Inset;
  trackFirebasePerformance?: boolean;
  /** Asks for the position once the map has loaded. */
  geoEnabled: boolean;
  onDidFinishLoadingMap?: () => void;
}

/** From an empty view to the first whole picture. */
export const useLoading = (map: RefObject<MapCommands | null>, options: Options) => {
  const [isLoaded, setIsLoaded] = useState(false);
  const hasLoaded = useRef(false);
  const latest = useRef(options);
  // Renewed on each render, so the timer and the handlers, which are created once, read current
  // options.
  latest.current = options;

  const fallback = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    // Tells the caller only: isLoaded stays false and the ref unset, so a map that finishes after
    // the timeout still runs the whole finish handler and the callback is called again.
    fallback.current = setTimeout(() => latest.current.onDidFinishLoadingMap?.(), LOADING_TIMEOUT);
    return () => clearTimeout(fallback.current);
  }, []);

  const onWillStartLoadingMap = useCallback(() => {
    const { initialCamera, padding, trackFirebasePerformance } = latest.current;
    if (hasLoaded.current) {
      return;
    }
    if (initialCamera && map.current) {
      showInitialCamera(map.current, initialCamera, padding);
    }
    if (trackFirebasePerformance) {
      startFirebaseTrace(CHARTS_IS_READY).catch(analyticsException);
    }
  }, [map]);

  const onDidFinishLoadingMap = useCallback(() => {
    const { trackFirebasePerformance, geoEnabled, onDidFinishLoadingMap: tell } = latest.current;
    if (hasLoaded.current) {
      return;
    }
    // A ref, because the state set below changes only with the next render, and a second event may
    // come before that.
    hasLoaded.current = true;
    // Without this, a map loaded after 3 seconds would be announced again at 12.
    clearTimeout(fallback.current);
    resolveMapIsReady();
    setIsLoaded(true);
    if (trackFirebasePerformance) {
      stopFirebaseTrace(CHARTS_IS_READY).catch(analyticsException);
    }
    tell?.();
    if (geoEnabled) {
      store().dispatch(askForPosition()).catch(analyticsException);
    }
  }, []);

  return { isLoaded, onWillStartLoadingMap, onDidFinishLoadingMap };
};
