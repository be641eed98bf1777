/*
 * Holds a fixed list of harbours by name and position, and turns it once, on import, into entries
 * with an id and world coordinates.
 */
import { toWorld } from '../geometry/world';

/** Harbours of the Oslo fjord that lie away from the middle of any town. */
const NAMES: [name: string, longitude: number, latitude: number][] = [
  ['Aker Brygge', 10.7245, 59.909],
  ['Frognerkilen', 10.7005, 59.9125],
  ['Bestumkilen', 10.667, 59.918],
  ['Ormsund', 10.7575, 59.8815],
  ['Hovedøya', 10.7345, 59.8935],
  ['Langøyene', 10.7215, 59.8735],
  ['Snarøya', 10.607, 59.884],
  ['Leangbukta', 10.478, 59.835],
  ['Vollen', 10.487, 59.806],
  ['Steilene', 10.601, 59.816],
  ['Oscarsborg', 10.6085, 59.674],
  ['Holmsbu', 10.43, 59.561],
  ['Son', 10.685, 59.524],
  ['Engelsviken', 10.735, 59.27],
  ['Hankø', 10.775, 59.212],
  ['Bolærne', 10.55, 59.212],
  ['Husøysund', 10.45, 59.243],
  ['Verdens Ende', 10.407, 59.058],
  ['Ula', 10.19, 59.02],
  ['Utgårdskilen', 10.872, 59.072],
  ['Skjærhalden', 11.04, 59.024],
];

/**
 * An id is the place in the list, from 1 to 21, so inserting or moving a row changes the ids after
 * it; a row added at the end leaves them alone.
 */
export const GUEST_HARBOURS = NAMES.map(([name, longitude, latitude], index) => {
  const [x, y] = toWorld([longitude, latitude]);
  return { id: index + 1, name, x, y };
});
