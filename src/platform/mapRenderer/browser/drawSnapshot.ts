import { Map as GlMap } from 'maplibre-gl';
import { createTurns } from '../../inTurn';
import type { SnapshotRequest } from '../mapRenderer';
import { cameraOf, drawnInTime } from '../snapshot';
import { addressOf, fetchStyle } from './changeChart';
import { logError } from './settings';

/** A page has only a few drawing surfaces, and the maps on the screen need theirs. */
const inTurn = createTurns();

/** Milliseconds that a map waits for the next picture of its chart: to make a map takes longer than most pictures. */
const LINGERING = 5000;
const REMINDER = 500;

interface Easel {
  styleURL: string;
  container: HTMLElement;
  map: GlMap;
  /** The renderer asks for nothing twice, and a lost surface may never come back. */
  isSpoiled: boolean;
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
  container.inert = true;
  const map = new GlMap({
    container,
    style,
    // As for the chart on the screen.
    validateStyle: false,
    interactive: false,
    attributionControl: false,
    fadeDuration: 0,
    trackResize: false,
    transformRequest: (url) => ({ url: addressOf(url) }),
    // Otherwise the surface is empty again as soon as it has been shown.
    canvasContextAttributes: { preserveDrawingBuffer: true },
  });
  document.body.append(container);
  const made: Easel = { styleURL, container, map, isSpoiled: false };
  map.on('error', ({ error }) => {
    made.isSpoiled = true;
    logError(error);
  });
  map.on('webglcontextlost', () => {
    made.isSpoiled = true;
  });
  easel = made;
  return made;
};

const idle = (map: GlMap, signal: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    map.once('idle', () => resolve());
    map.once('webglcontextlost', () => reject(new Error('The browser took the drawing surface away')));
    signal.addEventListener('abort', () => reject(signal.reason));
  });

const draw = async (request: SnapshotRequest, signal: AbortSignal): Promise<string> => {
  clearTimeout(lingering);
  const former = easel?.styleURL === request.styleURL && !easel.isSpoiled ? easel : undefined;
  const used = former ?? (await setUp(request, signal));
  const { map, container } = used;
  // A tile that fails or doesn't exist brings no frame, and without one the renderer never calls itself idle.
  const reminder = setInterval(() => map.triggerRepaint(), REMINDER);
  try {
    Object.assign(container.style, { width: `${request.width}px`, height: `${request.height}px` });
    map.resize();
    const camera = cameraOf(request);
    if ('bounds' in camera) {
      map.fitBounds(camera.bounds, { animate: false });
    } else {
      map.jumpTo(camera);
    }
    map.triggerRepaint();
    do {
      await idle(map, signal);
      // After a failure the renderer calls itself idle while other tiles are on their way.
    } while (!map.areTilesLoaded());
  } catch (error) {
    clearAway();
    if (used.isSpoiled && !signal.aborted) {
      return draw(request, signal);
    }
    throw error;
  } finally {
    clearInterval(reminder);
  }
  if (former && used.isSpoiled) {
    // What it couldn't load, a new one asks for again.
    return draw(request, signal);
  }
  lingering = setTimeout(clearAway, LINGERING);
  return map.getCanvas().toDataURL();
};

const CHANGE = 'visibilitychange';

/** A page that nobody sees draws nothing. */
const untilSeen = async () => {
  while (document.hidden) {
    await new Promise((resolve) => document.addEventListener(CHANGE, resolve, { once: true }));
  }
};

const drawWhenSeen = async (request: SnapshotRequest): Promise<string> => {
  await untilSeen();
  let wasHidden = false;
  const notice = () => {
    wasHidden = true;
  };
  document.addEventListener(CHANGE, notice);
  try {
    return await drawnInTime((signal) => draw(request, signal));
  } catch (error) {
    if (!wasHidden) {
      throw error;
    }
  } finally {
    document.removeEventListener(CHANGE, notice);
  }
  return drawWhenSeen(request);
};

export const drawSnapshot = (request: SnapshotRequest) => inTurn(() => drawWhenSeen(request));
