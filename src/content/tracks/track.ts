import type { Item } from '@/core/items/item';
import { TRACK_TYPES } from '@/core/items/itemTypes';
import type { TrackImage } from '@/core/items/photos';
import type { Coordinates, LineGeometry } from '@/measures/geodesy';
import type { Place } from '../places/place';

export { TRACK_TYPES, type TrackImage };

export interface TrackSample {
  /** Milliseconds since 1970. */
  time: number;
  latitude: number;
  longitude: number;
  /** Metres per second. */
  speed: number;
}

/** What a sailing processor recorded along with the track. */
export interface TripData {
  tripId: string;
  deviceId: string;
  lorvexUrl: string;
  /** Bytes. */
  data_size?: number;
  time_zone?: string;
}

interface TripStatistics {
  /** Kilometres an hour. */
  avgTrueWindSpeed?: number;
  /** Degrees. */
  avgTrueWindDirection?: number;
  percentUpwind?: number;
  percentReaching?: number;
  percentDownwind?: number;
}

/** One recorded trip of the user's boat. Speeds are in metres per second. */
export interface Track extends Item {
  name?: string;
  description?: string | null;
  /** "N/A" when unknown. */
  from?: string;
  to?: string;
  /** Ids of the user's places that belong to the track. */
  recorded_places?: string[];
  /** The same places whole, as the cloud delivers them. */
  places?: Place[];
  shares_count?: number;
  geometry?: LineGeometry & { type?: 'LineString' };
  /** In its place where the track names what was `measured`: the line as the chart shows it, and how long all of it is. */
  line?: readonly Coordinates[];
  /** Kilometres. */
  length?: number;
  /** Kilometres. */
  distance?: number;
  /** Seconds. */
  duration?: number;
  average_speed?: number;
  max_speed?: number;
  /** Older records hold plain numbers, which say nothing. */
  speed_distribution?: TrackSample[] | number[];
  /** When the phone computed all that. */
  client_timestamp?: string;
  /** Stands in for `created_at` in some records. */
  created?: string;
  /** Oldest first. They travel by requests of their own. */
  images?: TrackImage[];
  gpx_url?: string;
  sensor_data?: TripData;
  statistics?: TripStatistics;
  average_wind?: number;
  /** Metres. */
  average_waves?: number;
  color_id?: number;
  user_id?: string;
  _user_id?: string;
}

const trackTypes: readonly unknown[] = Object.values(TRACK_TYPES);
export const isTrack = (item: Item | null | undefined): item is Track =>
  item?.item_type !== undefined && trackTypes.includes(item.item_type);

/** How far one part of a trip's sensor data has come. */
export const LORVEX_STATES = {
  DOWNLOADING: 'DOWNLOADING',
  DOWNLOADED: 'DOWNLOADED',
  PROCESSING: 'PROCESSING',
  PROCESSED: 'PROCESSED',
  FAILED: 'FAILED',
} as const;
export type LorvexState = keyof typeof LORVEX_STATES;
