import type { Map as GlMap } from 'maplibre-gl';
import type { MapViewProps } from '../mapRenderer';

type Switches = Pick<MapViewProps, 'scrollEnabled' | 'zoomEnabled' | 'rotateEnabled' | 'pitchEnabled'>;

const MOST_PITCH = 60;

const turn = (isOn: boolean, ...handlers: { enable(): void; disable(): void }[]) => {
  for (const handler of handlers) {
    if (isOn) {
      handler.enable();
    } else {
      handler.disable();
    }
  }
};

/** What hands, wheels and keys may do with the map. */
export const setGestures = (
  map: GlMap,
  { scrollEnabled, zoomEnabled, rotateEnabled, pitchEnabled }: Switches,
) => {
  turn(scrollEnabled, map.dragPan, map.keyboard);
  turn(zoomEnabled, map.scrollZoom, map.doubleClickZoom, map.boxZoom, map.touchZoomRotate);
  turn(rotateEnabled, map.dragRotate);
  turn(pitchEnabled, map.touchPitch);
  map.setMaxPitch(pitchEnabled ? MOST_PITCH : 0);
  if (rotateEnabled) {
    map.touchZoomRotate.enableRotation();
    map.keyboard.enableRotation();
  } else {
    map.touchZoomRotate.disableRotation();
    map.keyboard.disableRotation();
  }
};
