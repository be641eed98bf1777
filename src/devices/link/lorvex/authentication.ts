/*
 * Talks with a unit over an open socket about its PIN, and puts the answers into the
 * DeviceAuthentication that the rest of the app keeps. Callers first ask for the status, then try
 * a stored token, and ask the user for a PIN only if that fails. A reply without an Authentication
 * record throws, whereas a refused PIN is a normal result with an error in it.
 */
import { DEFAULT_LORVEX_PIN } from '@/core/config/buildSettings';
import { isRecord } from '@/platform/isRecord';
import { assembleDeviceCode, mapProductIDToSKU } from '../../device/lorvexCode';
import type { DeviceAuthentication } from '../../device/registeredDevice';
import { NON_REFRESHEBLE_TOKEN } from '../../device/vocabulary';
import { sendCommandAcrossWebsocket, type UnitCommand, type UnitSocket } from '../unitSocket';
import {
  requestLorvexAuthenticationStatus,
  requestLorvexAuthenticationWithPin,
  requestLorvexAuthenticationWithToken,
  requestLorvexProductID,
} from './lorvexCommands';

/** Milliseconds that the unit has for each step. */
const PATIENCE = 2000;

/**
 * Rejects if the command fails or the reply isn't JSON. JSON that isn't a record becomes an empty
 * one, so callers can take fields from it and find them undefined.
 */
const ask = async (socket: UnitSocket, command: UnitCommand): Promise<Record<string, unknown>> => {
  const reply: unknown = JSON.parse(await sendCommandAcrossWebsocket(command, socket, true, PATIENCE));
  return isRecord(reply) ? reply : {};
};
/**
 * Turns a missing Authentication into a failure, so that an unrelated reply isn't read as a
 * refusal.
 */
const askAuthentication = async (socket: UnitSocket, command: UnitCommand) => {
  const { Authentication: reply } = await ask(socket, command);
  if (!isRecord(reply)) {
    throw new Error('The unit has answered something else');
  }
  return reply;
};

/** Why it takes no PIN, or didn't take this one. What it tells first counts. */
const refusalIn = ({
  retries_remaining,
  authentication_blocked,
  authentication_timeout,
}: Record<string, unknown>): DeviceAuthentication['error'] => {
  // Compared with undefined and not by truth, so 0 counts as told. A reply with both 2 retries and
  // a block gives { retries_remaining: 2 } alone.
  if (retries_remaining !== undefined) {
    return { retries_remaining: Number(retries_remaining) };
  }
  if (authentication_blocked !== undefined) {
    return { authentication_blocked: true };
  }
  // Keeps the phone's time at the moment of the reply, not the value that the unit sent.
  return authentication_timeout === undefined ? undefined : { authentication_timeout: Date.now() };
};

/**
 * Only asks, so authenticated is false even where no PIN is required. The ID is the bare serial
 * number; enterLorvex replaces it with the full device code before keeping the result.
 */
export const getAuthenticationStatus = async (
  socket: UnitSocket,
  serialNumber: string,
): Promise<DeviceAuthentication> => {
  const reply = await askAuthentication(socket, requestLorvexAuthenticationStatus);
  return {
    authenticationRequired: reply.authentication_required === true,
    authenticated: false,
    registeredDeviceID: serialNumber,
  };
};

/** Whether the unit still takes it. If so, it also takes what follows on this connection. */
export const getIsTokenValid = async (socket: UnitSocket, token = '') => {
  // Anything but a literal true counts as a no, and the caller goes on to the PIN.
  const { authenticated } = await askAuthentication(socket, requestLorvexAuthenticationWithToken(token));
  return authenticated === true;
};

/** Nothing where the unit doesn't tell. */
const getProductID = async (socket: UnitSocket) => {
  // Swallows every failure, a timeout included, because the ID only refines the device code and
  // mustn't spoil an authentication that has worked.
  const { productId } = await ask(socket, requestLorvexProductID).catch(() => ({ productId: undefined }));
  return typeof productId === 'number' ? productId : undefined;
};

export const readDeviceCode = async (socket: UnitSocket, serialNumber: string) =>
  assembleDeviceCode(serialNumber, mapProductIDToSKU(await getProductID(socket)));

/**
 * The default PIN applies only if the argument is left out or undefined.
 */
export const authenticateLorvexWithPin = async (
  socket: UnitSocket,
  serialNumber: string,
  pin = DEFAULT_LORVEX_PIN,
): Promise<DeviceAuthentication> => {
  // The PIN goes first and the device code is read after it, on the same socket. That second
  // question is put even after a refusal, so a result can take two steps of up to PATIENCE each.
  const reply = await askAuthentication(socket, requestLorvexAuthenticationWithPin(pin));
  const authenticated = reply.authenticated === true;
  return {
    authenticationRequired: true,
    authenticated,
    registeredDeviceID: await readDeviceCode(socket, serialNumber),
    type: NON_REFRESHEBLE_TOKEN,
    ...(authenticated ? { data: { token: String(reply.token) } } : { error: refusalIn(reply) }),
  };
};

/** After the last try: whether the unit is blocked now, or wants a pause. */
export const requestAuthenticationState = async (
  socket: UnitSocket,
  serialNumber: string,
): Promise<DeviceAuthentication> => {
  // Takes the retries out so that refusalIn can look past them. With 0 retries and
  // authentication_blocked set, it gets the rest of the reply and gives { authentication_blocked:
  // true }; with 2 retries it gives { retries_remaining: 2 }.
  const { retries_remaining, ...reply } = await askAuthentication(socket, requestLorvexAuthenticationStatus);
  return {
    authenticationRequired: true,
    authenticated: false,
    registeredDeviceID: serialNumber,
    type: NON_REFRESHEBLE_TOKEN,
    // That none is left is known already, and says nothing of the reason.
    error: refusalIn(retries_remaining ? { retries_remaining } : reply),
  };
};
