/*
 * Works out ways between ports on the sea chart and writes them to fairways.json. Ships and small
 * boats each have their own list of trips and their own draught, which the router takes into
 * account. The trips are searched one after another, and the file is written only when all of them
 * are found.
 */
import { writeFile } from 'node:fs/promises';
import path from 'node:path';
import { type LngLat, toLngLat, toWorld } from '../chart/geometry/world';
import { SeaChart } from '../chart/seaChart';
import { type Craft, findWay } from '../router/findWay';

// Finds the fairways of the Oslo fjord anew, after a change of its coast.

const PORTS = {
  oslo: [10.735, 59.898],
  sandvika: [10.535, 59.883],
  nesodden: [10.655, 59.86],
  drammen: [10.26, 59.73],
  drobak: [10.622, 59.665],
  filtvet: [10.62, 59.57],
  son: [10.68, 59.52],
  holmestrand: [10.325, 59.49],
  moss: [10.645, 59.435],
  horten: [10.497, 59.42],
  asgardstrand: [10.475, 59.345],
  tonsberg: [10.44, 59.255],
  bolaerne: [10.53, 59.215],
  hanko: [10.78, 59.205],
  fredrikstad: [10.9, 59.15],
  hvaler: [11.03, 59.12],
  sandefjord: [10.235, 59.12],
  tjome: [10.45, 59.08],
  verdensEnde: [10.41, 59.055],
  larvik: [10.05, 59.03],
  openSea: [10.65, 58.95],
  stromstad: [11.15, 58.95],
} satisfies Record<string, LngLat>;
/**
 * Since satisfies keeps the exact keys, a misspelt port in the lists below is a type error.
 */
type Port = keyof typeof PORTS;

const SHIPS: [Port, Port][] = [
  ['oslo', 'openSea'],
  ['drammen', 'openSea'],
  ['oslo', 'larvik'],
  ['moss', 'horten'],
  ['fredrikstad', 'openSea'],
  ['sandefjord', 'stromstad'],
  ['holmestrand', 'drobak'],
];
const SMALL_BOATS: [Port, Port][] = [
  ['oslo', 'drobak'],
  ['sandvika', 'son'],
  ['nesodden', 'oslo'],
  ['horten', 'tonsberg'],
  ['tonsberg', 'verdensEnde'],
  ['asgardstrand', 'hanko'],
  ['bolaerne', 'sandefjord'],
  ['hanko', 'hvaler'],
  ['filtvet', 'holmestrand'],
  ['tjome', 'larvik'],
  ['hvaler', 'stromstad'],
];

const chart = await SeaChart.open();
/**
 * Five decimals are about a metre of latitude, and keep the file small: 10.7351234 becomes
 * 10.73512.
 */
const rounded = (degrees: number) => Math.round(degrees * 1e5) / 1e5;

const fairways = async (craft: Craft, ways: [Port, Port][]) => {
  const found: number[][] = [];
  for (const [from, to] of ways) {
    const way = await findWay(chart, toWorld(PORTS[from]), toWorld(PORTS[to]), craft);
    // Stops before anything is written, so the former file stays as it was when a port is cut off.
    if (!way) throw new Error(`There is no way from ${from} to ${to}.`);
    // A way becomes one flat row of longitude, latitude, longitude, latitude: three points give
    // six numbers.
    found.push(way.points.flatMap(toLngLat).map(rounded));
  }
  return found;
};

const ships = {
  draught: 6,
  unease: [
    [4, 8],
    [12, 3],
  ],
} satisfies Craft;
const smallBoats = { draught: 2, unease: [[0.5, 3]] } satisfies Craft;
const result = { ships: await fairways(ships, SHIPS), smallBoats: await fairways(smallBoats, SMALL_BOATS) };
// The file lands beside this script, whatever directory it is run from.
await writeFile(path.join(import.meta.dirname, 'fairways.json'), JSON.stringify(result));
