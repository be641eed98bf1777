import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { localGuid } from '@/core/ids';
import {
  getIsInBackground,
  getLastLocation,
  getLocation,
  getValidLocation,
} from '@/core/location/locationState';
import { API } from '@/core/rest';
import type { AppStore, RootState } from '@/core/store/types';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import type { Socket } from '@/platform/socket/socket';
import { getKeys, onBoatMessage, tellBoatPosition } from './trafficOperations';
import {
  disconnectReasons,
  getConnectRetryAttempt,
  getDisconnectReason,
  getIsRadarEnabled,
  getRadarKeys,
  getRadarSocketConnectionParams,
  getRadarStatus,
  isValidKeys,
  RADAR_STATUS,
  socketConnectFailure,
  socketConnectSuccess,
  socketDisconnect,
} from './trafficState';
import { normalizeMessages, type VesselMessage } from './vesselMessage';

const SECOND = 1000;
/** The boat's position goes out so often, and what was heard of others comes into the store. */
const RADAR_LOCATION_TICK_INTERVAL = 15 * SECOND;
const RADAR_API_PUT_INTERVAL = 600 * SECOND;
const RADAR_RETRY_INTERVAL = 5 * SECOND;
const RADAR_RETRY_MAX_INTERVAL = 60 * SECOND;
/** A registration that isn't answered by then is lost. */
const LONGEST_REGISTRATION = 30 * SECOND;

export const retryStrategy = (attempt: number) =>
  Math.min(RADAR_RETRY_INTERVAL * attempt ** 2, RADAR_RETRY_MAX_INTERVAL);

const ACCEPTED = '0';

const frameIn = (text: string): Record<string, unknown> => {
  try {
    const frame: unknown = JSON.parse(text);
    return isRecord(frame) ? frame : {};
  } catch {
    return {};
  }
};

/** What the connection depends on. A change of any of it is a reason to look again. */
const inputsOf = (state: RootState) => ({
  status: getRadarStatus(state),
  keys: getRadarKeys(state),
  reason: getDisconnectReason(state),
  isInFront: !getIsInBackground(state),
  isOnline: getIsInternetReachable(state) === true,
  isEnabled: getIsRadarEnabled(state),
  hasLocation: Boolean(getLocation(state)?.time),
  parameters: getRadarSocketConnectionParams(state),
});
type Inputs = ReturnType<typeof inputsOf>;

/** Only a user who has switched both sources off wants no connection. */
const isWanted = ({ isEnabled, isOnline, isInFront, status, reason }: Inputs) =>
  isEnabled &&
  isOnline &&
  isInFront &&
  !(status === RADAR_STATUS.DISCONNECTED && reason === disconnectReasons.ON_DISABLE);
/** One that is open stays when the boat's position is lost: it brings the vessels around. */
const mayConnect = (inputs: Inputs) => isWanted(inputs) && inputs.hasLocation;

/** Keeps the connection to the traffic service for as long as the user wants it and the phone can have it. */
export class RadarBroadcastHandler {
  private inputs: Inputs;
  private socket?: Socket;
  private correlationId = '';
  /** The latest report of each vessel since the last tick. */
  private readonly localVesselPool = new Map<string, VesselMessage>();
  private readonly tick: ReturnType<typeof setInterval>;
  private boatInfo?: ReturnType<typeof setInterval>;
  private retry?: ReturnType<typeof setTimeout>;
  private registration?: ReturnType<typeof setTimeout>;
  /** Attempts in a row that brought no connection, for whatever reason. */
  private failures = 0;
  private isAccepted = false;
  /** The service doesn't know yet what the user wants by now. */
  private isRegistrationDue = false;
  /** One that breaks is followed by the next at once, but that one has to last until the next tick. */
  private mayHurry = true;
  private isStopped = false;
  private readonly unsubscribe: () => void;

  constructor(private readonly store: AppStore) {
    this.inputs = inputsOf(store.getState());
    this.tick = setInterval(() => this.locationTick(), RADAR_LOCATION_TICK_INTERVAL);
    this.unsubscribe = store.subscribe(() => this.look());
    this.evaluate();
  }

  /** The screen of the chart is gone. What the store says stays as it is. */
  stop() {
    this.isStopped = true;
    this.unsubscribe();
    clearInterval(this.tick);
    clearTimeout(this.retry);
    this.disconnectSockets();
  }

  private look() {
    const before = this.inputs;
    const now = inputsOf(this.store.getState());
    const names = Object.keys(now) as (keyof Inputs)[];
    if (names.every((name) => before[name] === now[name])) {
      return;
    }
    this.inputs = now;
    if (before.parameters !== now.parameters || this.isRegistrationDue) {
      this.register();
    }
    this.evaluate();
  }

  private evaluate() {
    const { status, isOnline, isInFront, isEnabled } = this.inputs;
    if (this.isStopped) {
      return;
    }
    if (mayConnect(this.inputs) && !this.socket) {
      this.plan(status);
    }
    if (isWanted(this.inputs)) {
      return;
    }
    if (!isEnabled) {
      // Whoever switches it on again need not wait for what failed before.
      this.failures = 0;
    }
    const wasConnected = this.socket !== undefined && status === RADAR_STATUS.CONNECTED;
    this.disconnectSockets();
    if (wasConnected && !isOnline) {
      this.store.dispatch(socketDisconnect(disconnectReasons.ON_NETWORK_LOSS));
    } else if (wasConnected && !isInFront) {
      this.store.dispatch(socketDisconnect(disconnectReasons.ON_BACKGROUND));
    }
  }

  /** At once when the user has just asked for it, or at a start. */
  private plan(status: Inputs['status']) {
    if (status !== RADAR_STATUS.DISCONNECTED && this.failures === 0) {
      clearTimeout(this.retry);
      this.retry = undefined;
      this.attempt();
      return;
    }
    const refused = getConnectRetryAttempt(this.store.getState());
    this.retry ??= setTimeout(
      () => {
        this.retry = undefined;
        if (mayConnect(this.inputs) && !this.socket) {
          this.attempt();
        }
      },
      retryStrategy(Math.max(refused, this.failures)),
    );
  }

  private async attempt() {
    if (isValidKeys(this.inputs.keys)) {
      this.connectWebSockets();
      return;
    }
    // They come with the switching on, unless the request failed.
    this.failures += 1;
    await this.store.dispatch(getKeys());
    if (isValidKeys(this.inputs.keys)) {
      this.failures = 0;
    }
    this.evaluate();
  }

  private connectWebSockets() {
    this.correlationId = localGuid();
    this.boatInfo ??= setInterval(() => this.putRestRadarData(), RADAR_API_PUT_INTERVAL);
    this.socket = platform().openSocket(API.API_LIST.WS, {
      onOpen: () => this.register(),
      onText: (text) => this.onSocketMessage(text),
      onEnd: () => this.onError(),
    });
    this.registration = setTimeout(() => this.onError(), LONGEST_REGISTRATION);
  }

  private disconnectSockets() {
    this.isAccepted = false;
    this.isRegistrationDue = false;
    clearTimeout(this.registration);
    clearInterval(this.boatInfo);
    this.boatInfo = undefined;
    this.socket?.close();
    this.socket = undefined;
  }

  private fail(action: ReturnType<typeof socketDisconnect | typeof socketConnectFailure>) {
    if (this.isAccepted && this.mayHurry) {
      this.mayHurry = false;
    } else {
      this.failures += 1;
    }
    this.disconnectSockets();
    this.store.dispatch(action);
    this.evaluate();
  }

  private onError() {
    this.fail(socketDisconnect(disconnectReasons.ON_ERROR));
  }

  private onSocketMessage(text: string) {
    const { type, data } = frameIn(text);
    const isAccepted = isRecord(data) && data.code === ACCEPTED;
    if (type === 'registerReply' && isAccepted) {
      this.failures = 0;
      this.isAccepted = true;
      clearTimeout(this.registration);
      this.store.dispatch(socketConnectSuccess());
    } else if (type === 'registerReply') {
      this.fail(socketConnectFailure());
    } else if (type === 'locationReply') {
      if (!isAccepted) {
        this.onError();
      }
    } else {
      for (const vessel of normalizeMessages([data])) {
        this.localVesselPool.delete(vessel.tracking_id);
        this.localVesselPool.set(vessel.tracking_id, vessel);
      }
    }
  }

  /** Nothing goes out while nobody knows: others would see the boat where it isn't. */
  private whereabouts(getWhere = getLocation) {
    const location = getWhere(this.store.getState());
    if (!location) {
      return undefined;
    }
    const { latitude: lat, longitude: lon, speed, heading } = location;
    return { loc: { lat, lon }, timestamp: new Date().toISOString(), speed, heading };
  }

  private register() {
    const { keys, parameters } = this.inputs;
    // Whoever no longer shares their place is heard at once, also while it is lost: with this, nobody is told of it.
    const whereabouts = this.whereabouts(parameters.disable_broadcast ? getLastLocation : getLocation);
    this.isRegistrationDue = whereabouts === undefined;
    if (!whereabouts) {
      return;
    }
    const { loc, timestamp, speed, heading } = whereabouts;
    this.sendMessage(
      'register',
      {
        auth_key: keys.auth_key,
        tracking_id: keys.tracking_id,
        loc,
        at_sea: true,
        timestamp,
        speed,
        heading,
      },
      { admin_data: parameters },
    );
  }

  private locationTick() {
    if (this.inputs.status !== RADAR_STATUS.CONNECTED) {
      return;
    }
    this.mayHurry = true;
    const whereabouts = this.whereabouts();
    if (whereabouts) {
      const { loc, timestamp, speed, heading } = whereabouts;
      const { tracking_id } = this.inputs.keys;
      this.sendMessage('location', { loc, timestamp, at_sea: true, speed, heading, tracking_id });
    }
    if (this.localVesselPool.size > 0) {
      const vessels = [...this.localVesselPool.values()];
      this.localVesselPool.clear();
      this.store.dispatch(onBoatMessage(vessels));
    }
  }

  private putRestRadarData() {
    const coordinates = getValidLocation(this.store.getState());
    if (coordinates) {
      this.store.dispatch(tellBoatPosition({ type: 'Point', coordinates }));
    }
  }

  private sendMessage(type: string, data: object, more: object = {}) {
    const frame = { type, data, origin: 'client', correlation_id: this.correlationId, ...more };
    this.socket?.send(JSON.stringify(frame));
  }
}
