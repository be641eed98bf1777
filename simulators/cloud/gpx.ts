/*
 * Writes a track as a GPX document with one segment, leaving out entries of its line that aren't
 * positions.
 */
import { isRecord, optionalText } from '../http/record';
import type { Item } from './items';

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/**
 * One pass over the text, so the ampersand of a replacement isn't escaped again: "A & <B" becomes
 * "A &amp; &lt;B".
 */
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => ENTITIES[sign] ?? sign);

const coordinatesOf = ({ geometry }: Item): unknown[] =>
  isRecord(geometry) && Array.isArray(geometry.coordinates) ? geometry.coordinates : [];

/** The track's line in the format that chartplotters and other programs read. */
export const gpxOf = (track: Item): string => {
  // Positions hold the longitude first: [10.5, 59] becomes lat="59" lon="10.5".
  const points = coordinatesOf(track)
    .filter((position) => Array.isArray(position))
    .map(([longitude, latitude]) => `<trkpt lat="${Number(latitude)}" lon="${Number(longitude)}"/>`);
  return `<?xml version="1.0" encoding="UTF-8"?>
<gpx version="1.1" creator="Simulated cloud" xmlns="http://www.topografix.com/GPX/1/1">
<trk><name>${escaped(optionalText(track, 'name') ?? '')}</name><trkseg>
${points.join('\n')}
</trkseg></trk>
</gpx>
`;
};
