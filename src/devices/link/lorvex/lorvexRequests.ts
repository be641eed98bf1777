import type { AppDispatch } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import type { DeviceAuthentication } from '../../device/registeredDevice';
import { sendCommandAcrossWebsocket, type UnitCommand, type UnitSocket, withWebsocket } from '../unitSocket';
import { getAuthenticationStatus, getIsTokenValid } from './authentication';
import {
  requestLorvexIsConnectedToInternet,
  requestLorvexSensorLogs,
  setLorvexAutomaticallyUpdateLogs,
} from './lorvexCommands';
import { showPinUI } from './pin/showPinUI';

/** Milliseconds that the unit has for a command. */
const PATIENCE = 1000;

/** What has come of a command: that it went out, where nobody waits for a reply; what the unit gives; or why it gives nothing. */
export type LorvexResult = 'success' | { retVal: unknown } | { error: unknown };

/** Gives what the unit has given for the PIN, where that was asked for. */
const unlock = async (
  dispatch: AppDispatch,
  socket: UnitSocket,
  serialNumber: string,
  token: string | undefined,
) => {
  const { authenticationRequired } = await getAuthenticationStatus(socket, serialNumber);
  if (!authenticationRequired || (await getIsTokenValid(socket, token))) {
    return undefined;
  }
  const answer = await showPinUI(dispatch, socket, serialNumber, false);
  if (!answer.authenticated) {
    throw new Error('Not authenticated');
  }
  return answer;
};

const firstSettingIn = (text: string) => {
  const reply: unknown = JSON.parse(text);
  const settings = isRecord(reply) ? reply.Setting : undefined;
  if (!Array.isArray(settings)) {
    throw new Error('The unit has answered something else');
  }
  const [first]: unknown[] = settings;
  return isRecord(first) ? first.value : undefined;
};

/** Runs one command of a registered sailing processor, after the PIN where it asks for one. Never fails. */
export const manageLorvexRequest = (
  dispatch: AppDispatch,
  serialNumber: string,
  address: string,
  authentication: DeviceAuthentication | undefined,
  command: UnitCommand,
  waitsForReply = true,
): Promise<LorvexResult> =>
  withWebsocket<LorvexResult>(address, async (socket) => {
    const answer = await unlock(dispatch, socket, serialNumber, authentication?.data?.token);
    if (answer && !socket.isOpen()) {
      // It has ended while the user was looking for the PIN.
      return manageLorvexRequest(dispatch, serialNumber, address, answer, command, waitsForReply);
    }
    const reply = await sendCommandAcrossWebsocket(command, socket, waitsForReply, PATIENCE);
    return waitsForReply ? { retVal: firstSettingIn(reply) } : 'success';
  }).catch((error: unknown) => ({ error }));

type Unit = [
  dispatch: AppDispatch,
  serialNumber: string,
  address: string,
  authentication: DeviceAuthentication | undefined,
];
export const setLorvexAutomaticallyUploadLogs = (...unit: Unit) =>
  manageLorvexRequest(...unit, setLorvexAutomaticallyUpdateLogs, false);
export const requestIsDeviceConnected = (...unit: Unit) =>
  manageLorvexRequest(...unit, requestLorvexIsConnectedToInternet);
export const requestSensorLogs = (...unit: Unit) => manageLorvexRequest(...unit, requestLorvexSensorLogs);
