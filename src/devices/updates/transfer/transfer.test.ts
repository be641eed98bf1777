import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getModalParams, getModalType } from '@/ui/modals/modalsState';
import { getSnackbar } from '@/ui/popups/popupsState';
import { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../../simulators/boat/units/aboard';
import {
  scanNetworkForMFDs,
  startMFDMonitorService,
  stopMFDMonitorService,
} from '../../network/monitor/monitor';
import { upsertDevice } from '../../registry/deviceOperations';
import { getIsMonitoredDeviceStored } from '../../registry/managedDeviceSelectors';
import { select } from '../../registry/managedDeviceState';
import { device } from '../../registry/testing/deviceCloud';
import { verifySoftwareUpdateInstalled } from '../installation';
import {
  getSoftwareUpdateById,
  getSoftwareUpdatesInstallVerifications,
  SoftwareUpdateStatus,
  startUpdate,
  updateState,
} from '../softwareUpdates';
import { continueUpdate, reviewUpdate } from '../updateActions';

const HELM = '21004711';
const FILE = 'MFDUpdate/helm-65.1.0.auto.upd';

let run: Run;
let boat: BoatNetwork;
const later = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
const update = () => getSoftwareUpdateById(run.state, HELM);
const isDetected = () => getIsMonitoredDeviceStored(run.state);
const until = async (isSo: () => unknown) => {
  for (let turn = 0; turn < 600 && !isSo(); turn += 1) await later(100);
  expect(isSo()).toBeTruthy();
};
const find = () => {
  run.store.dispatch(scanNetworkForMFDs());
  return until(isDetected);
};
const press = () => run.store.dispatch(continueUpdate());

beforeEach(async () => {
  run = await Run.start();
  boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  run.phone.goAboard(boat.phone('skerry'));
  const ours = device('helm', 'Helm');
  const properties = { type: 'mfd', model: 'Strait 12' };
  run.store.dispatch(upsertDevice({ ...ours, serial_number: HELM, properties }));
  run.store.dispatch(select('helm'));
  await run.phone.platform.files.writeText(FILE, 'new software');
  run.store.dispatch(
    startUpdate({ id: HELM, version: '65.1.0', remoteUrl: '', localUrl: FILE, size: 1_073_741_824 }),
  );
  run.store.dispatch(updateState(HELM, SoftwareUpdateStatus.briefcased));
  run.store.dispatch(startMFDMonitorService());
  await find();
});
afterEach(() => {
  run.store.dispatch(stopMFDMonitorService());
  run.end();
});

it('brings an update to the memory card, and is done with it once the unit runs it', async () => {
  press();
  await until(() => update()?.status === SoftwareUpdateStatus.transferred);
  expect(update()?.mfdFtpUrl).toBe('SD1/helm-65.1.0.auto.upd');

  run.store.dispatch(verifySoftwareUpdateInstalled());
  await until(() => run.phone.alerts.length > 0);
  expect(run.phone.alerts.at(-1)?.title).toBe('Restart your chartplotter to install the update');
  await later(10);
  expect([update()?.status, getSoftwareUpdatesInstallVerifications(run.state)]).toEqual(['transferred', []]);

  boat.change('helm', { isAway: true });
  await until(() => !isDetected());
  boat.change('helm', { isAway: false });
  await find();
  run.store.dispatch(reviewUpdate());
  run.store.dispatch(verifySoftwareUpdateInstalled());
  await later(1000);
  expect([update(), await run.phone.platform.files.exists(FILE)]).toEqual([undefined, false]);
  expect(getSnackbar(run.state)?.text).toBe('Helm is now up to date');
  expect(run.phone.alerts).toHaveLength(1);
});

it.each([
  ['without a card', { card: '' }, 'mfd_software_update_insert_sd_card_title'],
  ['that breaks off', { breaksOff: true }, 'something_went_wrong'],
])('keeps the update ready for a unit %s, and says so', async (_what, trouble, title) => {
  boat.change('helm', trouble);
  press();
  await until(() => getModalType(run.state));
  expect(getModalParams(run.state)).toMatchObject({ title });
  expect(update()?.status).toBe(SoftwareUpdateStatus.briefcased);
});

it('ends a transfer at once, and can begin it anew', async () => {
  boat.change('helm', { delay: 2000 });
  press();
  await until(() => update()?.status === SoftwareUpdateStatus.transferring);
  press();
  await later(10);
  expect(update()?.status).toBe(SoftwareUpdateStatus.briefcased);
  expect(getModalParams(run.state)).toMatchObject({ title: 'upload_cancelled' });
  boat.change('helm', { delay: 0 });
  press();
  await until(() => update()?.status === SoftwareUpdateStatus.transferred);
  await later(10_000);
  expect(update()?.status).toBe(SoftwareUpdateStatus.transferred);
});
