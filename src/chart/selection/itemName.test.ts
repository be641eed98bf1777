import { expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { getSelectionCamera } from '../camera/camera';
import { nameOf } from './itemName';
import { toSelectedItem } from './selectedItem';
import { selectItemSuccess } from './selectionActions';

const spot = { coordinates: [10, 59] };
const line = { coordinates: [spot.coordinates, [11, 59]] };
const HERE = 'N 59.000000 E 10.000000';

it.each([
  ['by its name', { name: 'Home', geometry: spot }, 'Home'],
  [
    'as its user does, whatever it was found as',
    { title: 'Breakfast', name: 'Café', geometry: spot },
    'Breakfast',
  ],
  ['by where it is, without one', { geometry: spot }, HERE],
  ['by where it begins, with blanks for a name', { name: '  ', geometry: line }, HERE],
])('calls an item %s, and frames it all the same', async (_how, item, name) => {
  const run = await Run.start();
  expect(nameOf(run.state, item)).toBe(name);
  run.store.dispatch(selectItemSuccess(toSelectedItem(item)));
  expect(getSelectionCamera(run.state).center?.[1]).toBeCloseTo(59);
  run.end();
});
