import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { isNewerChartplotter } from '../device/kinds';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getUnitIp } from '../network/devicesMonitorState';
import { mayGiveTo } from '../network/familiarNetwork';
import { syncWithMfd } from './chartplotter/syncWithMfd';
import { syncWithZorvikDevice } from './newerChartplotter/syncWithZorvikDevice';

const underWay = perRun(() => ({ isOne: false }));

/** Starts to bring places and routes in line with a chartplotter, unless that is done already, and waits for nothing. */
export const sync =
  (device: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    const current = underWay();
    if (current.isOne) {
      return;
    }
    current.isOne = true;
    const { serial_number = '', properties } = device;
    const { model = '' } = properties;
    const address = () => getUnitIp(device, getState()) ?? '';
    const syncWithOlder = async () => {
      if (await dispatch(mayGiveTo(device))) await dispatch(syncWithMfd(serial_number, address(), model));
    };
    // A neighbour may announce its number as that of an older one, which proves nothing.
    const work = isNewerChartplotter(device)
      ? dispatch(syncWithZorvikDevice({ ...device, properties: { ...properties, ip: address() } }))
      : syncWithOlder();
    work.finally(() => {
      current.isOne = false;
    });
  };
