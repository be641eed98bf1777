import { brandEnvMappingToDomains } from '@/core/config/edition';
import type { Item } from '@/core/items/item';
import { type Coordinates, longitudeNear } from '@/measures/geodesy';
import { ageOf, delay } from '@/measures/time';
import { encodeHTML, encodeMarkup } from './xmlText';

/** A place, route or track, as far as a GPX file tells of it. */
export interface ExportedItem extends Item {
  title?: string;
  name?: string;
  description?: string | null;
  category_id?: string;
  color_id?: number;
  geometry?: { coordinates?: unknown };
}

/** Degrees as files have them, to a tenth of a metre. Where a stored position lacks a number, its text has a null. */
const written = (degrees: number) => Number(Number(degrees).toFixed(6));

/** A position as it is in a file, where the date line is 180 degrees west and never east. */
export const writtenPosition = ([longitude = Number.NaN, latitude = Number.NaN]: Coordinates) => {
  const around = written(longitudeNear(longitude, 0));
  return { longitude: around === 180 ? -180 : around, latitude: written(latitude) };
};

const isNumber = (value: unknown): value is number => Number.isFinite(value);

/** The attributes of a point, or nothing where there is no position. */
const positionOf = (coordinates: unknown): string | undefined => {
  const [east, north]: unknown[] = Array.isArray(coordinates) ? coordinates : [];
  if (!isNumber(east) || !isNumber(north)) {
    return undefined;
  }
  const { longitude, latitude } = writtenPosition([east, north]);
  return `lat="${latitude.toFixed(6)}" lon="${longitude.toFixed(6)}"`;
};

const timeOf = ({ _id, created_at }: ExportedItem, kind: string): string => {
  if (!created_at) {
    throw new Error(`Invalid ${kind} missing created_at ${_id}`);
  }
  return `<time>${new Date(created_at).toISOString()}</time>`;
};

const nameOf = (name?: string) => `<name>${encodeHTML(name ?? '')}</name>`;
const descriptionOf = ({ description }: ExportedItem) => `<desc>${encodeHTML(description ?? '')}</desc>`;
const commentOf = ({ _id }: ExportedItem) => `<cmt>id:${encodeMarkup(_id ?? '')}</cmt>`;

/** Other programs ignore it; we find category and colour in it again. */
const symbolOf = ({ category_id, color_id }: ExportedItem) =>
  `<sym>${encodeMarkup(JSON.stringify({ category_id: category_id ?? undefined, color_id: color_id ?? undefined }))}</sym>`;

const waypoint = (place: ExportedItem): string => {
  const time = timeOf(place, 'place');
  const position = positionOf(place.geometry?.coordinates);
  if (!position) {
    const geometry = JSON.stringify(place.geometry);
    throw new Error(`Invalid geometry for place placeId=${place._id} geometry=${geometry}`);
  }
  return `  <wpt ${position}>
    ${time}
    ${nameOf(place.title ?? place.name)}
    ${commentOf(place)}
    ${descriptionOf(place)}
    ${symbolOf(place)}
  </wpt>`;
};

/** All points have the item's own time: nobody knows when the boat was, or will be, at each of them. */
const pointsOf = (item: ExportedItem, kind: 'Route' | 'Track', element: 'rtept' | 'trkpt'): string => {
  const time = timeOf(item, kind.toLowerCase());
  const coordinates = item.geometry?.coordinates;
  if (!Array.isArray(coordinates)) {
    throw new Error(`${kind} ${item._id} has not any coordinates`);
  }
  return coordinates
    .map((point: unknown) => {
      const position = positionOf(point);
      if (!position) {
        throw new Error(`Invalid coordinates=${JSON.stringify(point)}`);
      }
      return `\n    <${element} ${position}>${time}</${element}>`;
    })
    .join('');
};

const route = (item: ExportedItem): string => `  <rte>
    ${nameOf(item.name)}
    ${commentOf(item)}
    ${descriptionOf(item)}${pointsOf(item, 'Route', 'rtept')}
  </rte>`;

const track = (item: ExportedItem): string => `  <trk>
    ${nameOf(item.name)}
    ${descriptionOf(item)}
    <trkseg>${pointsOf(item, 'Track', 'trkpt')}
    </trkseg>
  </trk>`;

/** Milliseconds of writing after which a hand on the screen has its turn. */
const TURN = 50;
/** Characters. A season of recorded days has some hundred million, which no phone's memory bears. */
const PIECE = 5_000_000;

const asItIs = async (item: ExportedItem) => item;

export type GpxContents = [
  places?: readonly ExportedItem[],
  routes?: readonly ExportedItem[],
  tracks?: readonly ExportedItem[],
  /** Of a long track there may be only a part: this gives all. */
  wholeOf?: (track: ExportedItem) => Promise<ExportedItem>,
];

/**
 * Writes the text of a GPX 1.1 file, piece by piece. The format fixes the order of the elements, and strict readers refuse any
 * other. The first item that can't be written ends it with an error.
 */
export const writeGpx = async (
  append: (text: string) => Promise<void>,
  ...[places = [], routes = [], tracks = [], wholeOf = asItIs]: GpxContents
): Promise<void> => {
  let text = `<?xml version="1.0" encoding="UTF-8"?>
<gpx xmlns="http://www.topografix.com/GPX/1/1" version="1.1" creator="Tovric Orvane APP">
  <metadata>
    <link href="${encodeHTML(`https://www.${brandEnvMappingToDomains.tovric}`)}"><text>TOVRIC</text></link>
    <time>${new Date().toISOString()}</time>
  </metadata>
`;
  let begun = Date.now();
  const add = async (
    items: readonly ExportedItem[],
    write: (item: ExportedItem) => string,
    whole = asItIs,
  ) => {
    for (const item of items) {
      text += `${write(await whole(item))}\n`;
      if (text.length > PIECE) {
        await append(text);
        text = '';
      }
      if (ageOf(begun) > TURN) {
        await delay(1);
        begun = Date.now();
      }
    }
  };
  await add(places, waypoint);
  await add(routes, route);
  await add(tracks, track, wholeOf);
  await append(`${text}</gpx>`);
};

/** All of that text, where it isn't long. */
export const generateGpx = async (...contents: GpxContents): Promise<string> => {
  let all = '';
  await writeGpx(
    async (text) => {
      all += text;
    },
    ...contents,
  );
  return all;
};
