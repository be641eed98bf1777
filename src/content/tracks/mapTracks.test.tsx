import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { MapTrackSource } from './MapTrackSource';
import { getTracksSuccess } from './tracksActions';

const track = (_id: string, flags = 1) => ({
  _id,
  flags,
  name: `Trip ${_id}`,
  geometry: {
    type: 'LineString' as const,
    coordinates: [
      [10, 59],
      [11, 59],
    ],
  },
});

it('draws where the user has sailed, and copies a track once', async () => {
  const run = await Run.start();
  const [first, hidden] = [track('first'), track('hidden', 0)];
  run.store.dispatch(getTracksSuccess([first, hidden]));
  render(
    <Provider store={run.store}>
      <MapTrackSource color="light" />
    </Provider>,
  );
  const drawn = () => run.phone.map.shapes.get('TRACK_SOURCE')?.features ?? [];
  const [earlier] = drawn();
  act(() => void run.store.dispatch(getTracksSuccess([track('second'), first, hidden])));
  expect(drawn().map(({ properties }) => properties)).toEqual([
    { _id: 'second', name: 'Trip second', type: 'FEATURE/TRACK' },
    { _id: 'first', name: 'Trip first', type: 'FEATURE/TRACK' },
  ]);
  expect(drawn()[1]).toBe(earlier);
  run.end();
});
