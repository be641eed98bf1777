/*
 * Builds one flat list of named waters and islands, each with a point in world coordinates and a
 * range of zooms. The tables hold plain rows in degrees; place turns a whole table into entries
 * that share one kind and one zoom range. The conversion runs once, when the module loads. The
 * ranges overlap, so that broad names give way gradually to local ones: oceans go at 5 while seas
 * have been there since 3.
 */
import { toWorld, type WorldPoint } from '../geometry/world';

export interface WaterName {
  name: string;
  kind: 'sea' | 'island';
  /** The widest view that shows it, and the one from which on it is too close. */
  fromZoom: number;
  untilZoom: number;
  /**
   * In the coordinates of toWorld, not in degrees as in the rows below.
   */
  point: WorldPoint;
}

/**
 * Longitude comes first, then latitude, with west and south negative. A swapped pair would still
 * satisfy the type and merely land in the wrong place.
 */
type Row = [name: string, longitude: number, latitude: number];

/**
 * Takes the shared values first, so that the result fits straight into map. With place('sea', 3,
 * 7) the row ['North Sea', 3.2, 56.4] becomes a sea shown from 3 until 7 at toWorld([3.2, 56.4]).
 */
const place =
  (kind: WaterName['kind'], fromZoom: number, untilZoom: number) =>
  ([name, ...position]: Row): WaterName => ({ name, kind, fromZoom, untilZoom, point: toWorld(position) });

const OCEANS: Row[] = [
  ['North Atlantic Ocean', -38, 33],
  ['South Atlantic Ocean', -15, -25],
  ['North Pacific Ocean', -155, 32],
  ['South Pacific Ocean', -125, -28],
  ['Indian Ocean', 78, -22],
  ['Southern Ocean', 20, -62],
  ['Arctic Ocean', 5, 82],
];

const SEAS: Row[] = [
  ['North Sea', 3.2, 56.4],
  ['Norwegian Sea', 1, 67],
  ['Baltic Sea', 19.5, 57.2],
  ['Barents Sea', 38, 74],
  ['Greenland Sea', -8, 76],
  ['Mediterranean Sea', 18, 35],
  ['Black Sea', 34.5, 43.2],
  ['Bay of Biscay', -5, 45.5],
  ['Celtic Sea', -8, 50.3],
  ['Labrador Sea', -54, 58],
  ['Gulf of Mexico', -90, 25],
  ['Caribbean Sea', -75, 15],
  ['Red Sea', 38, 20.5],
  ['Arabian Sea', 64, 15],
  ['Bay of Bengal', 88, 14],
  ['South China Sea', 114, 14],
  ['Philippine Sea', 132, 20],
  ['Sea of Japan', 135, 40],
  ['Sea of Okhotsk', 150, 54],
  ['Bering Sea', -178, 58],
  ['Gulf of Alaska', -145, 57],
  ['Coral Sea', 155, -18],
  ['Tasman Sea', 160, -38],
  ['Hudson Bay', -86, 60],
];

/**
 * These start and end one zoom later than SEAS, so a part such as the Adriatic outlasts the
 * Mediterranean around it.
 */
const GULFS: Row[] = [
  ['Skagerrak', 8.8, 57.9],
  ['Kattegat', 11.3, 56.7],
  ['English Channel', -2, 49.9],
  ['Irish Sea', -5, 53.7],
  ['Gulf of Bothnia', 19.8, 62],
  ['Gulf of Finland', 25.5, 59.8],
  ['Gulf of Riga', 23.5, 57.7],
  ['Adriatic Sea', 15.5, 43],
  ['Aegean Sea', 25, 38.5],
  ['Tyrrhenian Sea', 12, 40],
  ['Ionian Sea', 18.5, 38],
  ['Ligurian Sea', 9, 43.5],
  ['Alboran Sea', -3.5, 36],
  ['Balearic Sea', 2, 40.3],
  ['Persian Gulf', 51.5, 27],
  ['Gulf of Thailand', 101.5, 10],
  ['Yellow Sea', 123, 36],
  ['Gulf of Maine', -68, 43],
  ['White Sea', 38.5, 65.6],
];

/**
 * Close views need finer positions than the seas do: 0.01 degrees of latitude is already about 1.1
 * kilometres.
 */
const FJORDS: Row[] = [
  ['Oslofjorden', 10.57, 59.28],
  ['Drammensfjorden', 10.41, 59.66],
  ['Breiangen', 10.46, 59.47],
  ['Vestfjorden', 10.585, 59.79],
  ['Bunnefjorden', 10.715, 59.79],
  ['Tønsbergfjorden', 10.31, 59.11],
  ['Larviksfjorden', 10.03, 59.0],
  ['Sandefjordsfjorden', 10.24, 59.08],
];

const SOUNDS: Row[] = [
  ['Drøbaksundet', 10.618, 59.63],
  ['Horten Outer Harbor', 10.5, 59.425],
  ['Mossesundet', 10.655, 59.46],
  ['Vrengensundet', 10.385, 59.168],
  ['Bærumsbassenget', 10.635, 59.893],
  ['Bestumkilen', 10.668, 59.918],
  ['Frognerkilen', 10.702, 59.912],
  ['Bjørvika', 10.749, 59.904],
  ['Leangbukta', 10.475, 59.835],
  ['Sandvika Bay', 10.535, 59.885],
];

/**
 * Hovedøya and Lindøya are only about 1.1 kilometres apart, so these names wait until zoom 12,
 * three later than those of ISLANDS.
 */
const ISLETS: Row[] = [
  ['Hovedøya', 10.731, 59.8955],
  ['Lindøya', 10.711, 59.8905],
  ['Nakholmen', 10.695, 59.8895],
  ['Bleikøya', 10.744, 59.8895],
  ['Gressholmen', 10.719, 59.8835],
  ['Langøyene', 10.7205, 59.8715],
  ['Ormøya', 10.758, 59.8775],
  ['Malmøya', 10.758, 59.8685],
  ['Ulvøya', 10.773, 59.868],
  ['Gåsøya', 10.591, 59.8535],
  ['Brønnøya', 10.537, 59.862],
  ['Ostøya', 10.564, 59.874],
  ['Steilene', 10.6, 59.816],
];

const ISLANDS: Row[] = [
  ['Håøya', 10.557, 59.7],
  ['Jeløya', 10.615, 59.44],
  ['Nøtterøy', 10.42, 59.21],
  ['Tjøme', 10.4, 59.12],
  ['Hvaler', 11.02, 59.06],
  ['Bolærne', 10.54, 59.21],
  ['Bastøy', 10.53, 59.385],
];

/** Names of waters and islands that no list of towns knows. */
export const WATER_NAMES: readonly WaterName[] = [
  ...OCEANS.map(place('sea', 0, 5)),
  ...SEAS.map(place('sea', 3, 7)),
  ...GULFS.map(place('sea', 4, 8)),
  ...FJORDS.map(place('sea', 8, 13)),
  ...SOUNDS.map(place('sea', 10, 15)),
  ...ISLANDS.map(place('island', 9, 15)),
  ...ISLETS.map(place('island', 12, 17)),
];
