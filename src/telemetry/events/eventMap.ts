import { ACCOUNT_ROWS } from './accountRows';
import { DEVICE_ROWS } from './deviceRows';
import type { EventMapEntry } from './eventRow';
import { MAP_ROWS } from './mapRows';
import { PLACES_ANALYTICS_EVENTS_LIST } from './placeRows';

/** Which actions are events of use. The events of one action go out in this order. */
export const EVENT_MAP: readonly EventMapEntry[] = [
  ...PLACES_ANALYTICS_EVENTS_LIST,
  ...MAP_ROWS,
  ...ACCOUNT_ROWS,
  ...DEVICE_ROWS,
];
