import { createAction, createSelector } from '@reduxjs/toolkit';
import { createListReducer } from '@/core/items/listReducer';
import { restored } from '@/core/persistence/restoreAction';
import type { SecretKeeper } from '@/core/persistence/secrets';
import { logoutSuccess } from '@/core/session/authActions';
import { putBoatInfoSuccess } from '@/core/session/boatActions';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { isVesselMessage, VESSEL_SOURCE_TYPES, type VesselMessage } from './vesselMessage';

/** Of the live connection. */
export const RADAR_STATUS = {
  CONNECTING: 'RADAR/CONNECTING',
  CONNECTED: 'RADAR/CONNECTED',
  DISCONNECTED: 'RADAR/DISCONNECTED',
} as const;
type RadarStatus = (typeof RADAR_STATUS)[keyof typeof RADAR_STATUS];

/** Why the connection is down. */
export const disconnectReasons = {
  ON_BACKGROUND: 'RADAR/ON_BACKGROUND',
  ON_ERROR: 'RADAR/ON_ERROR',
  ON_NETWORK_LOSS: 'RADAR/ON_NETWORK_LOSS',
  ON_DISABLE: 'RADAR/ON_DISABLE',
} as const;
type DisconnectReason = (typeof disconnectReasons)[keyof typeof disconnectReasons];

/** What the service has issued to the user. The first is a credential. */
export interface RadarKeys {
  auth_key?: string;
  tracking_id?: string;
  created_at?: string;
}

/** What another user has told of the own boat. */
interface BoatDetails {
  radar_key: string;
  details: Record<string, unknown>;
  timestamp: string;
}

interface RadarState {
  enabledTraffic: boolean;
  enabledAIS: boolean;
  status: RadarStatus;
  disconnectReason?: DisconnectReason;
  /** Registrations refused since the last accepted one. */
  connectRetryAttempt: number;
  radarVessels: VesselMessage[];
  boatDetailsInfo: BoatDetails[];
  keys: RadarKeys;
  /** A request or a connection is under way. */
  loading: boolean;
  error?: unknown;
  /** When the last search was sent, in milliseconds since 1970. */
  batchTimestamp?: number;
}

const { CONNECTING, CONNECTED, DISCONNECTED } = RADAR_STATUS;
const { ON_ERROR, ON_DISABLE } = disconnectReasons;

const failure = (name: string) =>
  createAction(`RADAR/${name}_FAILURE`, (error: unknown) => ({ payload: { error } }));

export const putBoatInfoRequest = createAction(
  'RADAR/PUT_BOAT_INFO_REQUEST',
  (info: Record<string, unknown>) => ({ payload: { info } }),
);
export const putBoatInfoFailure = failure('PUT_BOAT_INFO');
export const getBoatInfoRequest = createAction('RADAR/GET_BOAT_INFO_REQUEST', (radarId: VesselMessage) => ({
  payload: { radarId },
}));
export const getBoatInfoSuccess = createAction('RADAR/GET_BOAT_INFO_SUCCESS', (info: BoatDetails) => ({
  payload: { info },
}));
export const getBoatInfoFailure = failure('GET_BOAT_INFO');
export const getKeysRequest = createAction('RADAR/GET_KEYS_REQUEST');
export const getKeysSuccess = createAction('RADAR/GET_KEYS_SUCCESS', (keys: RadarKeys) => ({
  payload: { ...keys },
}));
export const getKeysFailure = failure('GET_KEYS');
export const socketConnectRequest = createAction(
  'RADAR/SOCKET_CONNECT_REQUEST',
  (enabledTraffic = true, enabledAIS = true) => ({
    payload: { status: CONNECTING, enabledTraffic, enabledAIS },
  }),
);
export const socketConnectSuccess = createAction('RADAR/SOCKET_CONNECT_SUCCESS', () => ({
  payload: { status: CONNECTED },
}));
export const socketConnectFailure = createAction('RADAR/SOCKET_CONNECT_FAILURE', () => ({
  payload: { status: DISCONNECTED, reason: ON_ERROR },
}));
export const socketDisconnect = createAction('RADAR/SOCKET_DISCONNECT', (reason: DisconnectReason) => ({
  payload: { reason, status: DISCONNECTED },
}));
export const socketMessageSuccess = createAction(
  'RADAR/SOCKET_MESSAGE_SUCCESS',
  (vessels: VesselMessage[]) => ({ payload: { vessels } }),
);
export const getBatchRequest = createAction('RADAR/GET_BATCH_REQUEST');
export const getBatchSuccess = createAction('RADAR/GET_BATCH_SUCCESS', (timestamp: number) => ({
  payload: { timestamp },
}));
export const getBatchFailure = failure('GET_BATCH');
export const setTrafficStatus = createAction('RADAR/SET_TRAFFIC_STATUS', (enabledTraffic: boolean) => ({
  payload: { enabledTraffic },
}));
export const setAISStatus = createAction('RADAR/SET_AIS_STATUS', (enabledAIS: boolean) => ({
  payload: { enabledAIS },
}));

const initialState: RadarState = {
  enabledTraffic: false,
  enabledAIS: false,
  status: DISCONNECTED,
  connectRetryAttempt: 0,
  radarVessels: [],
  boatDetailsInfo: [],
  keys: {},
  loading: false,
};

const isBoatDetails = (value: unknown): value is BoatDetails =>
  isRecord(value) && typeof value.radar_key === 'string' && isRecord(value.details);

/** Nothing is under way at a start, and no connection stands, whatever was when the last run ended. */
const fromStored = (state: RadarState, stored: Record<string, unknown>): RadarState => ({
  ...state,
  enabledTraffic: stored.enabledTraffic === true,
  enabledAIS: stored.enabledAIS === true,
  status: stored.enabledTraffic === true || stored.enabledAIS === true ? CONNECTING : DISCONNECTED,
  radarVessels: Array.isArray(stored.radarVessels) ? stored.radarVessels.filter(isVesselMessage) : [],
  boatDetailsInfo: Array.isArray(stored.boatDetailsInfo) ? stored.boatDetailsInfo.filter(isBoatDetails) : [],
  keys: isRecord(stored.keys) ? stored.keys : {},
});

export const radarReducer = createListReducer(initialState, (on) => {
  const busy = (state: RadarState): RadarState => ({ ...state, loading: true });
  const failed = (state: RadarState, { payload }: ReturnType<typeof getKeysFailure>): RadarState => ({
    ...state,
    loading: false,
    error: payload.error,
  });
  on(restored, (state, { payload }) => (isRecord(payload.radar) ? fromStored(state, payload.radar) : state));
  on(logoutSuccess, () => initialState);
  on(putBoatInfoRequest, busy);
  on(putBoatInfoSuccess, (state) => ({ ...state, loading: false }));
  on(putBoatInfoFailure, failed);
  on(getBoatInfoSuccess, (state, { payload: { info } }) => ({
    ...state,
    boatDetailsInfo: [...state.boatDetailsInfo.filter(({ radar_key }) => radar_key !== info.radar_key), info],
  }));
  // Hundreds of boats may be asked about, one after another: that holds nobody up.
  on(getBoatInfoFailure, (state, { payload: { error } }) => ({ ...state, error }));
  on(getKeysRequest, busy);
  on(getKeysSuccess, (state, { payload: { auth_key, tracking_id, created_at } }) => ({
    ...state,
    loading: false,
    keys: { auth_key, tracking_id, created_at },
  }));
  on(getKeysFailure, failed);
  on(socketConnectRequest, (state, { payload }) => ({
    ...state,
    ...payload,
    loading: true,
    disconnectReason: undefined,
  }));
  on(socketConnectSuccess, (state, { payload: { status } }) => ({
    ...state,
    status,
    loading: false,
    connectRetryAttempt: 0,
  }));
  on(socketConnectFailure, (state, { payload: { status, reason } }) => ({
    ...state,
    status,
    loading: false,
    disconnectReason: reason,
    connectRetryAttempt: state.connectRetryAttempt + 1,
  }));
  on(socketDisconnect, (state, { payload: { status, reason } }) => ({
    ...state,
    ...(reason === ON_DISABLE ? { enabledTraffic: false, enabledAIS: false } : {}),
    status,
    loading: false,
    disconnectReason: reason,
  }));
  on(socketMessageSuccess, (state, { payload: { vessels } }) => ({
    ...state,
    radarVessels: vessels,
    status: CONNECTED,
  }));
  on(getBatchSuccess, (state, { payload }) => ({ ...state, batchTimestamp: payload.timestamp }));
  on(getBatchFailure, (state, { payload: { error } }) => ({ ...state, error }));
  on(setTrafficStatus, (state, { payload }) => ({ ...state, ...payload }));
  on(setAISStatus, (state, { payload }) => ({ ...state, ...payload }));
});

/** The keys are kept in the device's safe alone. Earlier versions wrote them with everything else. */
export const radarSecrets: SecretKeeper = {
  cut(stored) {
    if (!isRecord(stored) || !isRecord(stored.keys)) {
      return { stored, secrets: {} };
    }
    const { keys, ...radar } = stored;
    const secrets = Object.entries(keys).filter(
      (entry): entry is [string, string] => typeof entry[1] === 'string',
    );
    return { stored: radar, secrets: Object.fromEntries(secrets) };
  },
  join: (stored, secrets) =>
    isRecord(stored) && Object.keys(secrets).length > 0 ? { ...stored, keys: secrets } : stored,
};

/** Whether the chart shows other users of the application, and ships that send AIS. */
export const getIsTrafficEnabled = (state: RootState) => state.radar.enabledTraffic;
export const getIsAISEnabled = (state: RootState) => state.radar.enabledAIS;
export const getIsRadarEnabled = (state: RootState) => getIsTrafficEnabled(state) || getIsAISEnabled(state);
export const getRadarStatus = (state: RootState) => state.radar.status;
export const getDisconnectReason = (state: RootState) => state.radar.disconnectReason;
export const getConnectRetryAttempt = (state: RootState) => state.radar.connectRetryAttempt;
export const getRadarKeys = (state: RootState) => state.radar.keys;
export const getIsRadarLoading = (state: RootState) => state.radar.loading;
/** What is on can always be switched off, however long a request takes. */
export const getAreTrafficSwitchesLocked = (state: RootState) =>
  getIsRadarLoading(state) && !getIsRadarEnabled(state);
/** Also while it waits for a network: nobody must take an empty chart for an empty sea. */
export const getIsRadarConnecting = (state: RootState) =>
  getAreTrafficSwitchesLocked(state) || (getIsRadarEnabled(state) && getRadarStatus(state) !== CONNECTED);

export const isValidKeys = ({ auth_key, tracking_id }: RadarKeys) => Boolean(auth_key && tracking_id);

/** How the service is to treat the connection. Whoever doesn't share sees others all the same. */
export const getRadarSocketConnectionParams = createSelector(
  [getIsTrafficEnabled, getIsAISEnabled],
  (hasTraffic, hasAIS) => ({
    receive_radius_km: 100,
    features: [
      ...(hasAIS ? [VESSEL_SOURCE_TYPES.AIS] : []),
      ...(hasTraffic || !hasAIS ? [VESSEL_SOURCE_TYPES.RADAR] : []),
    ],
    disable_broadcast: !hasTraffic,
  }),
);
