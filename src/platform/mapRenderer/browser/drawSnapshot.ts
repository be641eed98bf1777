import { Map as GlMap } from 'maplibre-gl';
import { createTurns } from '../../inTurn';
import type { SnapshotRequest } from '../mapRenderer';
import { cameraOf, drawnInTime } from '../snapshot';
import { addressOf, fetchStyle } from './changeChart';

/** A page has only a few drawing surfaces, and the maps on the screen need theirs. */
const inTurn = createTurns();

const draw = async (request: SnapshotRequest, signal: AbortSignal): Promise<string> => {
  const style = await fetchStyle(request.styleURL, signal);
  signal.throwIfAborted();
  const container = document.createElement('div');
  Object.assign(container.style, {
    position: 'fixed',
    left: '-10000px',
    width: `${request.width}px`,
    height: `${request.height}px`,
  });
  document.body.append(container);
  const map = new GlMap({
    container,
    style,
    ...cameraOf(request),
    interactive: false,
    attributionControl: false,
    fadeDuration: 0,
    transformRequest: (url) => ({ url: addressOf(url) }),
    // Otherwise the surface is empty again as soon as it has been shown.
    canvasContextAttributes: { preserveDrawingBuffer: true },
  });
  try {
    await new Promise<void>((resolve, reject) => {
      map.once('idle', () => resolve());
      signal.addEventListener('abort', () => reject(signal.reason));
    });
    return map.getCanvas().toDataURL();
  } finally {
    map.remove();
    container.remove();
  }
};

export const drawSnapshot = (request: SnapshotRequest) =>
  inTurn(() => drawnInTime((signal) => draw(request, signal)));
