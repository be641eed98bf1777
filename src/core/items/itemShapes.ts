import { isRecord } from '@/platform/isRecord';
import {
  filled,
  listOf,
  number,
  once,
  oneOf,
  type RecordShape,
  recordOf,
  type Shape,
  text,
  textOf,
  wholeListOf,
} from '../shapes';

// What lists, searches, the chart and the screens of items read of them. Everything else passes.

const orNull =
  (shape: Shape): Shape =>
  (value) =>
    value === null ? value : shape(value);
const line = orNull(text);
const name = orNull(textOf(200));

const COMMON = {
  description: orNull(textOf(100_000)),
  created_at: name,
  updated_at: name,
  deleted_at: name,
  item_type: name,
};

const isLatitude = (value: unknown) => typeof value === 'number' && value >= -90 && value <= 90;
const MOST = Number.MAX_VALUE;
/**
 * Beyond 180 degrees a longitude counts on over the date line. Plain comparisons: a start looks at hundreds of thousands, and
 * on phones each call costs.
 */
const position: Shape = (value) =>
  Array.isArray(value) &&
  typeof value[0] === 'number' &&
  value[0] >= -MOST &&
  value[0] <= MOST &&
  typeof value[1] === 'number' &&
  value[1] >= -90 &&
  value[1] <= 90
    ? value
    : undefined;
export const POINT = recordOf({ coordinates: position }, 'coordinates');
const lineOf = (positions: Shape) => once(recordOf({ coordinates: filled(positions) }, 'coordinates'));

const record = recordOf({});
/** Older tracks have numbers. Others have thousands of records. */
const sample: Shape = (value) => (typeof value === 'number' || isRecord(value) ? value : undefined);
const links = recordOf({ url: text, profile_href: text });
const PHOTOS = listOf(recordOf({ links, path: text, user_first_name: text, user_last_name: text }));

const PLACE = {
  ...COMMON,
  title: line,
  category_id: name,
  geometry: POINT,
  zoomlevel: number,
  images: PHOTOS,
  adm_areas: recordOf({ adm2: text, adm4: text }),
};

const AMENITIES = listOf(recordOf({ name: text }, 'name'));
const plain = oneOf(number, text);
/** Some are written as numbers. A suggestion for a place brings it back, and without it would ask for none. */
const phone: Shape = (value) => text(typeof value === 'number' ? String(value) : value);
const latitude: Shape = (value) => (isLatitude(value) ? value : undefined);
const coordinate = recordOf({ longitude: number, latitude }, 'longitude', 'latitude');

/** What the partner's cruising guide tells of a place. */
export const GUIDE_PLACE = recordOf({
  id: plain,
  name: text,
  kind: text,
  coordinate,
  dms: text,
  rating: oneOf(number, recordOf({ general: number })),
  equipments: AMENITIES,
  amenities: AMENITIES,
  seabeds: listOf(text),
  medias: listOf(recordOf({ url: text }, 'url')),
  comments: listOf(
    recordOf({
      author: recordOf({
        ...{ firstName: text, lastName: text, avatarUrl: text },
        boat: recordOf({ name: text, type: text, length: number }),
      }),
      message: recordOf({ original: text, translated: text, originalLanguage: text }),
      note: number,
      updatedAt: text,
    }),
  ),
  phone,
  placeNumber: plain,
  maxDraft: plain,
  maxLength: plain,
  vhf: plain,
});

/** What it tells of one in a search. */
export const GUIDE_RESULT = recordOf(
  { id: plain, kind: text, name: text, coordinate, rating: number, counts: recordOf({ comments: number }) },
  'id',
  'coordinate',
);

const PUBLIC_PLACE = recordOf({
  ...PLACE,
  name: line,
  category: name,
  tags: listOf(text),
  links: record,
  phone_number: orNull(phone),
  website: line,
  reviews: listOf(
    recordOf({
      ...{ user_first_name: line, user_last_name: line, comment: orNull(textOf(100_000)) },
      ...{ created_at: name, updated_at: name, links, votes: listOf(record) },
    }),
  ),
  navilyData: GUIDE_PLACE,
});

const ROUTE = recordOf({
  ...COMMON,
  name: line,
  // Where a position lacked, it would lead straight on, over land perhaps.
  geometry: lineOf(wholeListOf(position)),
  // Legs and points say nothing without each other. The line leads along them all the same.
  legs: wholeListOf(recordOf({ pointStartId: text, pointEndId: text }, 'pointStartId', 'pointEndId')),
  route_places: wholeListOf(oneOf(text, recordOf({ ...COMMON, title: line, geometry: POINT }, 'geometry'))),
  places: wholeListOf(record),
  point_names: record,
});

const TRACK = recordOf({
  ...COMMON,
  name: line,
  from: line,
  to: line,
  geometry: lineOf(listOf(position)),
  line: listOf(position),
  length: number,
  measured: text,
  images: PHOTOS,
  places: listOf(recordOf(PLACE)),
  recorded_places: listOf(text),
  speed_distribution: listOf(sample),
  sensor_data: recordOf({ tripId: text, deviceId: text, lorvexUrl: text }),
  statistics: record,
});

/** By the slices that hold them. */
export const ITEMS = {
  places: once(recordOf(PLACE)),
  routes: once(ROUTE),
  tracks: once(TRACK),
  shares: once(
    recordOf({
      object_type: name,
      place: recordOf(PLACE),
      route: ROUTE,
      track: TRACK,
      user_settings: record,
    }),
  ),
  bookmarks: once(recordOf({ public_place: PUBLIC_PLACE })),
  publicPlaces: once(PUBLIC_PLACE),
  navilyPublicPlaces: once(PUBLIC_PLACE),
} satisfies Record<string, RecordShape>;
