import { expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getCamera } from '@/chart/camera/camera';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { selectItemRequest, selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { restored } from '@/core/persistence/restoreAction';
import { getVesselRows } from './vesselRows';
import { setVesselSelectionCamera } from './vessels';

it('keeps to a selected vessel, wherever it reports from, until it is gone', async () => {
  const run = await Run.start();
  const reported = (...positions: [lon: number, lat: number][]) => {
    const radarVessels = positions.map(([lon, lat]) => ({
      tracking_id: 'ferry',
      boat_name: 'Ferry',
      loc: { lon, lat },
    }));
    run.store.dispatch(restored({ radar: { enabledAIS: true, radarVessels } }));
    run.store.dispatch(setVesselSelectionCamera());
  };
  run.store.dispatch(selectItemSuccess({ item_type: 'VESSEL', _id: 'ferry', item_zoom_level: 13 }));
  reported([10.5, 59.5]);
  reported([10.6, 59.6]);
  expect(getCamera(run.state)).toMatchObject({ center: [10.6, 59.6], zoom: 13 });
  expect(run.state.selection.selectedItems).toHaveLength(1);
  reported();
  expect(getSelectedItem(run.state)).toBeNull();
  run.end();
});

it('tells the name and the speed of a vessel that was pressed on the chart', async () => {
  const run = await Run.start();
  const ferry = {
    tracking_id: 'ferry',
    boat_name: 'Ferry',
    type: 'ais',
    speed: 4,
    loc: { lon: 10, lat: 59 },
  };
  run.store.dispatch(restored({ radar: { enabledAIS: true, radarVessels: [ferry] } }));
  const geometry = { type: 'Point' as const, coordinates: [10, 59] as [number, number] };
  const pressed = { geometry, properties: { _id: 'ferry', type: 'FEATURE/VESSEL_MOVING' } };
  run.store.dispatch(selectItemRequest([10, 59], false, [pressed]));
  await vi.advanceTimersByTimeAsync(0);
  expect(getSelectedItem(run.state)).toMatchObject({ item_type: 'VESSEL', name: 'Ferry', speed: 4 });
  run.end();
});

it('tells what another vessel has told, and no more', () => {
  const vessel: SelectedItem = {
    item_type: 'VESSEL',
    geometry: { type: 'Point', coordinates: [10, -59] },
    modified_at: new Date(Date.now() - 90_000).toISOString(),
    speed: 5,
    heading: 275.6,
    details: { BoatType: 'Tug', Radio: '', Type: 'A' },
  };
  const rows = getVesselRows(vessel, 'knots', Date.now()).map(({ label, value }) => `${label}: ${value}`);
  expect(rows).toEqual([
    'Coordinates: E 10.000000\nS 59.000000',
    'Updated: 2 min ago',
    'Speed: 9.72 kts',
    'Heading: 275°',
    'Vessel type: Tug',
    'Receiver type: A',
  ]);
  // The phone's clock may be a little behind.
  expect(getVesselRows(vessel, 'knots', Date.now() - 95_000)[1]?.value).toBe('0 sec ago');
});
