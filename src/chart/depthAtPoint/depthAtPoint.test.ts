/*
 * Runs the depth lookup against a started store whose chart service is played by `run.answer`, and
 * counts requests in `run.sent`. Answers land in the store under rounded positions, and the
 * selectors read them back for the selected point. Each test gets its own run, with the requests
 * of the start-up thrown away.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import type { SelectedGeometry } from '../selection/selectedItem';
import { clearSelection, selectItemSuccess } from '../selection/selectionActions';
import {
  extractDepthFrom,
  getMapDepth,
  getRemoteMapMetadataForPoint,
  getSelectedItemWithDepth,
  getSelectionDepthMetadata,
  setLocalMapMetadataForPoint,
} from './mapMetadata';

/**
 * The leading feature has null properties, so each lookup must get past it before it meets a
 * depth.
 */
const depths = (...values: (number | undefined)[]) => ({
  features: [{ properties: null }, ...values.map((drval1) => ({ properties: { drval1 } }))],
});

let run: Run;
beforeEach(async () => {
  run = await Run.start({ answer: () => [200, depths(0, 12.5)] });
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(0);
  run.sent.length = 0;
});
afterEach(() => run.end());

// Zero and undefined are both passed over, so [0, 12.5] gives 12.5, while -1.2 counts as a depth.
// With nothing left the result is 0.
it.each([
  [[0, 12.5], 12.5],
  [[-1.2, 3], -1.2],
  [[undefined], 0],
])('finds the first depth among %j', (values, depth) => {
  expect(extractDepthFrom(depths(...values))).toBe(depth);
});

// Keys are rounded to 1/100000 of a degree: 10.123451 and 10.123452 both become 1012345, as does
// the selected 10.12345. The request itself carries the unrounded position.
it('asks once for positions that are as good as the same, and again after the selection', async () => {
  await run.store.dispatch(getRemoteMapMetadataForPoint([10.123451, 59.5]));
  await run.store.dispatch(getRemoteMapMetadataForPoint([10.123452, 59.5]));
  expect(run.sent.map(({ address }) => address.replace(/^.*\//, ''))).toEqual([
    'tovric-nautical-v3?lat=59.5&lon=10.123451',
  ]);
  select({ type: 'Point', coordinates: [10.12345, 59.5] });
  expect(getSelectionDepthMetadata(run.state)).toBe(12.5);

  // Clearing the selection resets the stored answers too, hence the second request.
  run.store.dispatch(clearSelection());
  await run.store.dispatch(getRemoteMapMetadataForPoint([10.123451, 59.5]));
  expect(run.sent).toHaveLength(2);
});

const select = (geometry: SelectedGeometry, depth?: number) =>
  run.store.dispatch(selectItemSuccess({ _id: 'p1', name: 'Cove', geometry, depth }));

// An empty local entry still counts as found: it gives 0 and hides the 12.5 of the service. That 0
// then yields to the item's own 3.
it("prefers what the map has drawn, and takes the item's own depth where that is none", async () => {
  await run.store.dispatch(getRemoteMapMetadataForPoint([10, 59]));
  run.store.dispatch(setLocalMapMetadataForPoint([], [10, 59]));
  select({ type: 'Point', coordinates: [10, 59] }, 3);
  expect(getSelectionDepthMetadata(run.state)).toBe(0);
  expect(getSelectedItemWithDepth(run.state)?.depth).toBe(3);
  select({
    type: 'LineString',
    coordinates: [
      [10, 59],
      [11, 59],
    ],
  });
  expect(getSelectionDepthMetadata(run.state)).toBeNull();
});

// A failure stores the error but no entry for the position, so the next call asks again. The three
// requests are one from `getMapDepth` and two from the thunk; the mocked call adds none.
it('knows no depth without an answer, and asks again', async () => {
  run.answer = () => [500, {}];
  expect(await getMapDepth([10, 59])).toBe(0);
  await run.store.dispatch(getRemoteMapMetadataForPoint([10, 59]));
  expect(run.state.mapMetadata).toMatchObject({ loading: false, error: { httpStatus: 500 } });
  await run.store.dispatch(getRemoteMapMetadataForPoint([10, 59]));
  expect(run.sent).toHaveLength(3);
  expect(await getMapDepth([10, 59], true)).toBe(0);
  expect(run.sent).toHaveLength(3);
});
