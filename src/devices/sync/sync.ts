import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getUnitIp } from '../network/devicesMonitorState';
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
    const ip = getUnitIp(device, getState()) ?? '';
    const work = modelIsZorvikMFD(model)
      ? dispatch(syncWithZorvikDevice({ ...device, properties: { ...properties, ip } }))
      : dispatch(syncWithMfd(serial_number, ip, model));
    work.finally(() => {
      current.isOne = false;
    });
  };
