import { Map as GlMap } from 'maplibre-gl';
import { createTurns } from '../../inTurn';
import type { SnapshotRequest } from '../mapRenderer';
import { cameraOf, drawnInTime } from '../snapshot';
import { addressOf, fetchStyle } from './changeChart';

/** A page has only a few drawing surfaces, and the maps on the screen need theirs. */
const inTurn = createTurns();

/** Milliseconds that a map waits for the next picture of its chart: to make a map takes longer than most pictures. */
const LINGERING = 5000;

interface Easel {
  styleURL: string;
  container: HTMLElement;
  map: GlMap;
}

let easel: Easel | undefined;
let lingering: ReturnType<typeof setTimeout> | undefined;

const clearAway = () => {
  easel?.map.remove();
  easel?.container.remove();
  easel = undefined;
};

const setUp = async ({ styleURL }: SnapshotRequest, signal: AbortSignal): Promise<Easel> => {
  clearAway();
  const style = await fetchStyle(styleURL, signal);
  signal.throwIfAborted();
  const container = document.createElement('div');
  Object.assign(container.style, { position: 'fixed', left: '-10000px' });
  document.body.append(container);
  const map = new GlMap({
    container,
    style,
    interactive: false,
    attributionControl: false,
    fadeDuration: 0,
    trackResize: false,
    transformRequest: (url) => ({ url: addressOf(url) }),
    // Otherwise the surface is empty again as soon as it has been shown.
    canvasContextAttributes: { preserveDrawingBuffer: true },
  });
  easel = { styleURL, container, map };
  return easel;
};

const draw = async (request: SnapshotRequest, signal: AbortSignal): Promise<string> => {
  clearTimeout(lingering);
  const { map, container } = easel?.styleURL === request.styleURL ? easel : await setUp(request, signal);
  try {
    Object.assign(container.style, { width: `${request.width}px`, height: `${request.height}px` });
    map.resize();
    const camera = cameraOf(request);
    if ('bounds' in camera) {
      map.fitBounds(camera.bounds, { animate: false });
    } else {
      map.jumpTo(camera);
    }
    await new Promise<void>((resolve, reject) => {
      map.once('idle', () => resolve());
      map.triggerRepaint();
      signal.addEventListener('abort', () => reject(signal.reason));
    });
    lingering = setTimeout(clearAway, LINGERING);
    return map.getCanvas().toDataURL();
  } catch (error) {
    clearAway();
    throw error;
  }
};

export const drawSnapshot = (request: SnapshotRequest) =>
  inTurn(() => drawnInTime((signal) => draw(request, signal)));
