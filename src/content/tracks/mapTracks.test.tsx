import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { MapTrackSource } from './MapTrackSource';
import { recordingLayer } from './recording/MapTrackRecordingSource';
import { replaceLocations } from './recording/recordingState';
import { getTracksSuccess } from './tracksActions';

const OVER_DATE_LINE: [number, number][] = [
  [179.5, -17],
  [-179.5, -17],
  [179, -18],
];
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

it.each([
  [
    'a saved track',
    'TRACK_SOURCE',
    () => getTracksSuccess([{ _id: 'a', geometry: { coordinates: OVER_DATE_LINE } }]),
    <MapTrackSource key="saved" color="light" />,
  ],
  [
    'what is being recorded',
    'TRACK_RECORDING_SOURCE',
    () =>
      replaceLocations(
        OVER_DATE_LINE.map(([longitude, latitude], time) => ({
          ...{ longitude, latitude, time },
          ...{ altitude: 0, heading: 0, speed: 1 },
        })),
      ),
    <recordingLayer.Layer key="recorded" color="light" />,
  ],
])('draws %s the short way over the date line', async (_what, source, action, layer) => {
  const run = await Run.start();
  run.store.dispatch(action());
  render(<Provider store={run.store}>{layer}</Provider>);
  const [feature] = run.phone.map.shapes.get(source)?.features ?? [];
  expect(feature?.geometry).toMatchObject({
    coordinates: [
      [179.5, -17],
      [180.5, -17],
      [179, -18],
    ],
  });
  run.end();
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
