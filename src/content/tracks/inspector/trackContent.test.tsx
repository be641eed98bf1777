import { act, fireEvent, screen } from '@testing-library/react';
import { useSelector } from 'react-redux';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { clearSelection, renewSelectedItem, selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { passTime } from '@/design/testing/fingers';
import CompareDataSets from '../compare/CompareDataSets';
import { firstFieldsToCompare } from '../compare/comparedFields';
import { nameOf } from '../measured/nameOf';
import type { Track } from '../track';
import { setLorvexStatus, setLorvexStructure } from '../tracksActions';
import { processLorvexData } from '../trip/tripDatabase';
import TrackContent from './TrackContent';
import { trackStatistics } from './trackStatistics';

const NOON = Date.parse('2027-06-01T12:00Z');
const HOUR = 3_600_000;

/** An hour, a sample each minute; the boat goes east, ever faster. */
const samples = Array.from({ length: 61 }, (_, minute) => ({
  time: NOON + minute * 60_000,
  latitude: 59,
  longitude: 10 + minute / 100,
  speed: minute / 10,
  depth: 30,
}));
const phoneTrack: Track = {
  _id: 't',
  item_type: 'TRACK',
  name: 'Sunday',
  created_at: '2027-06-01T12:00Z',
  duration: 3600,
  distance: 10,
  average_speed: 3,
  max_speed: 6,
  speed_distribution: samples,
};
const tripTrack: Track = {
  ...phoneTrack,
  sensor_data: { tripId: 'trip', deviceId: 'cpu', lorvexUrl: 'x', time_zone: 'Europe/Oslo' },
  statistics: { avgTrueWindSpeed: 18, avgTrueWindDirection: 7.6, percentUpwind: 0.355 },
};

const Card = () => {
  const track = useSelector(getSelectedItem);
  return track && <TrackContent selectedItem={track} />;
};

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

describe('the statistics of a track', () => {
  const read = (track: Track) =>
    Object.fromEntries(trackStatistics({ ...track, speed_distribution: undefined }, 'knots'));

  it('have what the phone knows', () => {
    expect(read(phoneTrack)).toMatchObject({
      distance: '5.40 nm',
      average_speed: '5.83 kts',
      top_speed: '11.66 kts',
    });
  });

  it('have the wind of a trip, and its times by the clocks there', () => {
    expect(read(tripTrack)).toMatchObject({
      tws: '9.72 kts',
      twd: '007°',
      upwind: '36%',
      reaching: '0%',
      track_details_start_time: '14:00:00, 1 Jun 2027',
      track_details_end_time: '15:00:00, 1 Jun 2027',
    });
  });
});

describe('the content of a track', () => {
  /** The database works in its own time, whatever the clock says. */
  const shown = (look: () => unknown) =>
    vi.waitFor(async () => {
      await act(() => vi.advanceTimersByTimeAsync(1));
      look();
    });
  const draw = async (track: Track, parts = <TrackContent selectedItem={toSelectedItem(track)} />) => {
    run.store.dispatch(selectItemSuccess(toSelectedItem(track)));
    drawOnPhone(run, parts);
    await shown(() => screen.getAllByRole('slider'));
  };
  const reading = (index = 0) => screen.getAllByRole('slider')[index]?.getAttribute('aria-valuetext');
  const press = (key: string) => fireEvent.keyDown(screen.getAllByRole('slider')[0]!, { key });

  it('begins at the first sample, and shows on the chart where its graph was left', async () => {
    await draw(phoneTrack);
    expect(reading()).toMatch(/^\d\d:[03]0, 0.0 kts$/);
    press('End');
    expect(reading()).toMatch(/^\d\d:[03]0, 11.7 kts$/);
    expect(run.state.tracks.markerPosition).toEqual([10.6, 59]);
    for (let times = 0; times < 9; times += 1) press('+');
    await shown(() => expect(reading()).toMatch(/^\d\d:[03]0:00, 11.7 kts$/));

    // The cloud's answer to a new name brings the same measurements again.
    const renamed = { ...phoneTrack, name: 'Monday', speed_distribution: structuredClone(samples) };
    act(() => void run.store.dispatch(renewSelectedItem(toSelectedItem(renamed))));
    await passTime(100);
    expect(reading()).toMatch(/^\d\d:[03]0:00, 11.7 kts$/);
    expect(run.state.tracks.markerPosition).toEqual([10.6, 59]);
  });

  it('has the graph of a long track, whose measurements lie on the disk, also while it is renamed', async () => {
    const { speed_distribution, ...rest } = phoneTrack;
    const stored: Track = {
      ...rest,
      measured: nameOf({ speed_distribution }),
      line: [
        [10, 59],
        [10.6, 59],
      ],
      length: 34,
    };
    run.phone.disk.entries.set(
      `measuredTracks/${stored.measured}`,
      `1 ${JSON.stringify({ speed_distribution })}`,
    );
    run.store.dispatch(selectItemSuccess(toSelectedItem(stored)));
    drawOnPhone(run, <Card />);
    await shown(() => screen.getAllByRole('slider'));
    press('End');
    act(() => void run.store.dispatch(renewSelectedItem(toSelectedItem({ ...stored, name: 'Monday' }))));
    expect(reading()).toMatch(/^\d\d:[03]0, 11.7 kts$/);
  });

  it('has the top speed of a long day where it was sailed, and names the days', async () => {
    const long = Array.from({ length: 40_000 }, (_, index) => ({
      ...samples[0]!,
      time: NOON + 3000 * index,
      speed: index === 20_001 ? 10 : 2,
    }));
    await draw({ ...phoneTrack, speed_distribution: long });
    expect(reading()).toMatch(/^\w{3} \d, \d\d:[03]0, 3.9 kts$/);
    fireEvent.keyDown(screen.getAllByRole('slider')[0]!, { key: 'End' });
    expect(reading()).toMatch(/^\w{3} \d, \d\d:\d\d, /);
    // The line reaches its height, though there are a hundred samples for each point of its width.
    expect(screen.getByText('15')).toBeTruthy();
  });

  it('leaves no mark of its graph on the chart', async () => {
    await draw(phoneTrack);
    press('End');
    act(() => {
      run.store.dispatch(selectItemSuccess(toSelectedItem({ ...phoneTrack, _id: 'u' })));
    });
    await shown(() => expect(run.state.tracks.markerPosition).toEqual([10, 59]));
    act(() => {
      run.store.dispatch(clearSelection());
    });
    expect(run.state.tracks.markerPosition).toBeUndefined();
  });

  it('offers nothing to read where there is only a way', () => {
    const way = samples.map(({ speed: _speed, depth: _depth, ...sample }) => sample);
    const track = Object.assign({ ...phoneTrack }, { speed_distribution: way });
    run.store.dispatch(selectItemSuccess(toSelectedItem(track)));
    drawOnPhone(run, <TrackContent selectedItem={toSelectedItem(track)} />);
    expect(screen.queryByText('Compare data')).toBeNull();
    expect(screen.queryByText('See more')).toBeNull();
  });

  it('goes over to the sailing data as soon as they are on the phone', async () => {
    await draw(tripTrack);
    expect(screen.getByText('Boat speed', { selector: '[role=heading]' })).toBeTruthy();
    expect(screen.getByText('Download more sailing data')).toBeTruthy();
    expect(screen.queryByText('Compare data')).toBeNull();

    const structure = { 'Bow Position': 'none', Heel: 'angleDegree', 'Apparent Wind Angle': 'angleDegree' };
    const measured = [0, 1, 2].map((hours) => ({
      timestamp: new Date(NOON + hours * HOUR).toISOString(),
      value: { 'Apparent Wind Angle': 40 + hours, Heel: 9 },
    }));
    await run.phone.platform.files.writeText('trip-0.json', JSON.stringify(measured));
    await processLorvexData(0, 'trip', 'trip-0', structure);
    act(() => {
      run.store.dispatch(setLorvexStructure('trip', structure));
      run.store.dispatch(setLorvexStatus('trip', 0, 'PROCESSED'));
    });
    await shown(() => expect(reading()).toBe('14:00, 40.0 °'));
    expect(screen.getByText('Apparent wind angle')).toBeTruthy();
    expect(screen.queryByText('Download more sailing data')).toBeNull();
  });

  it('compares what matters most of what there is', async () => {
    await draw(phoneTrack, <CompareDataSets />);
    expect(run.state.tracks.compareDatasetFields).toEqual(['speed', 'depth']);
    expect([reading(0), reading(1)]).toEqual([
      expect.stringMatching(/0.0 kts$/),
      expect.stringMatching(/30.0 m$|98.4 ft$/),
    ]);
    press('End');
    // They move together.
    expect(reading(1)?.slice(0, 5)).toBe(reading(0)?.slice(0, 5));
  });

  it.each([
    [
      ['Wind', 'Heel'],
      ['Wind', 'Heel'],
    ],
    [
      ['Boat Speed', 'Bow Position', 'Heel', 'Trim', 'Depth'],
      ['Boat_Speed', 'Heel', 'Trim'],
    ],
    [
      ['Heel', 'True Wind Direction', 'True Wind Angle', 'Boat Speed'],
      ['Boat_Speed', 'True_Wind_Angle', 'True_Wind_Direction'],
    ],
  ])('of a trip with %j compares %j', (fields, compared) => {
    run.store.dispatch(selectItemSuccess(toSelectedItem(tripTrack)));
    run.store.dispatch(
      setLorvexStructure('trip', Object.fromEntries(fields.map((field) => [field, 'none']))),
    );
    run.store.dispatch(setLorvexStatus('trip', 0, 'PROCESSED'));
    expect(firstFieldsToCompare(run.state)).toEqual(compared);
  });
});
