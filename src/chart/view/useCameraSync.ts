import { type RefObject, useEffect, useRef } from 'react';
import { analyticsException } from '@/core/telemetry/reports';
import type { MapCommands } from '@/platform/mapRenderer/mapRenderer';
import type { ShownCamera } from '../camera/camera';
import type { Inset } from '../camera/insets';
import {
  enforceIntegerPadding,
  getIsValidBounds,
  isCameraChanged,
  isCameraValid,
  isInstantCameraChange,
  isPaddingChanged,
} from '../camera/regionEvents';
import { boundsOf } from '../camera/viewport';
import { ORVANE_MAP_ANIMATION_DURATION, ORVANE_MAP_MINZOOM } from '../mapConstants';

const INSTANT = 1;

const applyCamera = (
  commands: MapCommands,
  { bounds, center, zoom, pitch, bearing, userInitiated }: ShownCamera,
  padding: Inset,
  duration: number,
) => {
  // The bounds of a user's camera are all that was in sight. Fitted into what a sheet leaves, they would zoom out.
  if (getIsValidBounds(bounds) && !userInitiated) {
    const [top = 0, right = 0, bottom = 0, left = 0] = enforceIntegerPadding(padding);
    // The corners come in either order.
    commands.fitBounds(boundsOf(bounds), [top, right, bottom, left], duration);
  } else {
    commands.setCamera({ center, zoom: zoom || ORVANE_MAP_MINZOOM, pitch, heading: bearing, duration });
  }
};

/**
 * Sends the map where the application wants it. Where the user has put it, it is already; and while the user moves
 * it, a sheet that comes or goes doesn't take it out of the hand.
 */
export const useCameraSync = (
  map: RefObject<MapCommands | null>,
  isInHand: RefObject<boolean>,
  camera: ShownCamera | undefined,
  padding: Inset,
  contentInset: Inset,
) => {
  const last = useRef({ camera, padding, contentInset });
  useEffect(() => {
    const previous = last.current;
    last.current = { camera, padding, contentInset };
    if (!camera) {
      return;
    }
    if (!isCameraValid(camera)) {
      analyticsException(new Error(`Invalid _camera ${JSON.stringify(camera)}`));
      return;
    }
    const isCoveredOtherwise =
      !isInHand.current &&
      (isPaddingChanged(padding, previous.padding) || isPaddingChanged(contentInset, previous.contentInset));
    const hasMoved = isCameraChanged(camera, previous.camera) && !camera.userInitiated;
    if (map.current && (isCoveredOtherwise || hasMoved)) {
      const isFar = isInstantCameraChange(camera, previous.camera);
      applyCamera(map.current, camera, padding, isFar ? INSTANT : ORVANE_MAP_ANIMATION_DURATION);
    }
  }, [map, isInHand, camera, padding, contentInset]);
};

/** What a map shows before it heeds any command. */
export const getCameraSettings = ({ center, zoom, bounds }: ShownCamera = {}) => ({
  center,
  zoom,
  bounds: getIsValidBounds(bounds) ? boundsOf(bounds) : undefined,
});

export const showInitialCamera = (commands: MapCommands, camera: ShownCamera, padding: Inset) =>
  applyCamera(commands, camera, padding, INSTANT);
