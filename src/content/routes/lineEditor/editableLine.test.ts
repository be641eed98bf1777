import { expect, it } from 'vitest';
import {
  constructEditableGeoJson,
  type EditableLine,
  getEmptyFeatureCollection,
  handleMapDelete,
  handleMapPress,
  lineOf,
  moveFeature,
} from './editableLine';

const shown = (edited: EditableLine) =>
  edited.features.map(({ geometry, properties }) =>
    geometry.type === 'Point'
      ? `${properties?.id} ${properties?.pointNumber} at ${geometry.coordinates[0]}`
      : geometry.coordinates.map(([longitude]) => longitude).join('-'),
  );
const at = (longitude: number) => [longitude, 59];
const line = constructEditableGeoJson([10, 11, 12].map(at), ['a', 'b', 'c']);
const [point, segment] = line.features;

it('takes hold of a pressed point, else splits the pressed segment, else goes on at the end', () => {
  const hits = [segment, point].flatMap((hit) => hit ?? []);
  expect(handleMapPress(at(10), hits, line)).toEqual({
    capturedFeatureId: 'a',
    newGeoJson: line,
    isNew: false,
  });
  const split = handleMapPress(at(10.5), hits.slice(0, 1), line);
  const id = split.capturedFeatureId;
  expect(shown(split.newGeoJson)).toEqual([
    'a 1 at 10',
    '10-10.5',
    `${id} 2 at 10.5`,
    '10.5-11',
    'b 3 at 11',
    '11-12',
    'c 4 at 12',
  ]);
  // The map still shows the segment that has gone.
  expect(handleMapPress(at(10.2), hits.slice(0, 1), split.newGeoJson).newGeoJson).toBe(split.newGeoJson);
  expect(shown(handleMapPress(at(13), [], line).newGeoJson).slice(5)).toEqual([
    '12-13',
    expect.stringMatching(/ 4 at 13$/),
  ]);
});

it('moves and deletes points with the segments beside them', () => {
  expect(shown(moveFeature(at(9), 'b', line).newGeoJson)).toEqual([
    'a 1 at 10',
    '10-9',
    'b 2 at 9',
    '9-12',
    'c 3 at 12',
  ]);
  expect(shown(handleMapDelete('b', line))).toEqual(['a 1 at 10', '10-12', 'c 2 at 12']);
  const left = handleMapDelete('c', handleMapDelete('a', line));
  expect([shown(left), lineOf(left)]).toEqual([['b 1 at 11'], undefined]);
  expect(handleMapDelete('b', left)).toEqual(getEmptyFeatureCollection());
});

it('goes the short way over the date line', () => {
  const edited = constructEditableGeoJson([at(179)], ['a']);
  expect(shown(handleMapPress(at(-179), [], edited).newGeoJson).slice(1)).toEqual([
    '179-181',
    expect.stringMatching(/ 2 at 181$/),
  ]);
});
