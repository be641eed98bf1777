import { getCurrentLocation } from '@/chart/camera/camera';
import { getValidLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserData } from '@/core/session/accountSelectors';
import { putBoatInfoSuccess } from '@/core/session/boatActions';
import { rememberUser } from '@/core/session/rememberUser';
import { getUserWithValidSettings } from '@/core/session/user';
import { getDeviceCountryCode } from '@/core/settings/deviceLocale';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { ageOf } from '@/measures/time';
import { createTurns } from '@/platform/inTurn';
import { radarLocationNotAvailable, tellRequestFailure } from '@/ui/dialogs/notices';
import {
  callGetBoatInfo,
  callGetRadarBoatInfo,
  callGetRadarKeys,
  callGetVesselsBatch,
  callPutBoatInfo,
} from './trafficCloud';
import {
  disconnectReasons,
  getBatchFailure,
  getBatchRequest,
  getBatchSuccess,
  getBoatInfoFailure,
  getBoatInfoRequest,
  getBoatInfoSuccess,
  getIsAISEnabled,
  getIsTrafficEnabled,
  getKeysFailure,
  getKeysRequest,
  getKeysSuccess,
  putBoatInfoFailure,
  putBoatInfoRequest,
  setAISStatus,
  setTrafficStatus,
  socketConnectRequest,
  socketDisconnect,
  socketMessageSuccess,
} from './trafficState';
import { normalizeBatchMessages, VESSEL_SOURCE_TYPES, type VesselMessage } from './vesselMessage';
import { setVesselSelectionCamera } from './vessels';

type Heard = Pick<VesselMessage, 'timestamp' | 'heardAt'>;

/** Milliseconds after which a vessel that was not heard again is forgotten, and what it told of itself. */
const RADAR_VESSEL_CACHE_TTL = 24 * 3_600_000;

/** By its own clock or the phone's: one of them may be wrong, or have been put right since. */
const isFresh = ({ timestamp, heardAt = 0 }: Heard) =>
  [timestamp, heardAt].some((moment) => ageOf(moment) < RADAR_VESSEL_CACHE_TTL);

/** A harbor may hold hundreds of boats: their details come a few at a time. */
const MOST_LOOK_UPS = 4;
/** Milliseconds. Vessels report every few seconds, and many have told nothing: each is asked about again later. */
const UNTIL_NEXT_LOOK_UP = 600_000;
const lookUps = perRun(() => ({
  waiting: new Map<string, VesselMessage>(),
  running: 0,
  /** When each vessel was last asked about. */
  asked: new Map<string, number>(),
}));

const lookUpNext = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { waiting } = lookUps();
  const [vessel] = waiting.values();
  if (!vessel || lookUps().running >= MOST_LOOK_UPS) {
    return;
  }
  waiting.delete(vessel.tracking_id);
  const isSameUser = rememberUser(getState);
  const timestamp = new Date().toISOString();
  lookUps().running += 1;
  lookUps().asked.set(vessel.tracking_id, Date.now());
  dispatch(getBoatInfoRequest(vessel));
  try {
    const details = await callGetRadarBoatInfo(vessel);
    if (isSameUser()) {
      dispatch(getBoatInfoSuccess({ details, timestamp, radar_key: vessel.tracking_id }));
    }
  } catch (error) {
    dispatch(getBoatInfoFailure(error));
  }
  lookUps().running -= 1;
  dispatch(lookUpNext());
};

/** What other users tell of their boats is asked for once a day. Ships that send AIS bring theirs along. */
export const getBoatInfo =
  (vessels: readonly VesselMessage[]): AppThunk =>
  (dispatch, getState) => {
    const known = new Set(
      getState().radar.boatDetailsInfo.flatMap((entry) => (isFresh(entry) ? [entry.radar_key] : [])),
    );
    const { waiting, asked } = lookUps();
    const isDue = (id: string) => !known.has(id) && ageOf(asked.get(id) ?? 0) > UNTIL_NEXT_LOOK_UP;
    for (const vessel of vessels) {
      if (vessel.type !== VESSEL_SOURCE_TYPES.AIS && isDue(vessel.tracking_id)) {
        waiting.set(vessel.tracking_id, vessel);
      }
    }
    for (let free = lookUps().running; free < MOST_LOOK_UPS; free += 1) {
      dispatch(lookUpNext());
    }
  };

/** Of each vessel the newest report. One that was not heard for a day is gone. */
const merged = (stored: readonly VesselMessage[], reports: readonly VesselMessage[]) => {
  const heard = new Set(reports.map(({ tracking_id }) => tracking_id));
  return [...stored.filter((vessel) => !heard.has(vessel.tracking_id) && isFresh(vessel)), ...reports];
};

/** A search finds old reports too, also of vessels that were heard since. Both have their times from the vessel's clock. */
const isNewsTo = (stored: readonly VesselMessage[]) => {
  const known = new Map(stored.map((vessel) => [vessel.tracking_id, Date.parse(vessel.timestamp)]));
  return ({ tracking_id, timestamp }: VesselMessage) =>
    !(Date.parse(timestamp) < (known.get(tracking_id) ?? Number.NaN));
};

export const onBoatMessage =
  (reports: VesselMessage[]): AppThunk =>
  (dispatch, getState) => {
    dispatch(getBoatInfo(reports));
    dispatch(socketMessageSuccess(merged(getState().radar.radarVessels, reports)));
    dispatch(setVesselSelectionCamera());
  };

/** The vessels around, before the live connection tells of them. */
export const getVesselsBatch = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const isSameUser = rememberUser(getState);
  const now = Date.now();
  dispatch(getBatchRequest());
  try {
    const { items } = await callGetVesselsBatch(getCurrentLocation(getState(), true), 'vessels');
    if (isSameUser()) {
      const reports = normalizeBatchMessages(items).filter(isFresh);
      dispatch(getBoatInfo(reports));
      dispatch(getBatchSuccess(now));
      const { radarVessels } = getState().radar;
      dispatch(socketMessageSuccess(merged(radarVessels, reports.filter(isNewsTo(radarVessels)))));
    }
  } catch (error) {
    dispatch(getBatchFailure(error));
  }
};

export const getKeys = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const isSameUser = rememberUser(getState);
  dispatch(getKeysRequest());
  try {
    const keys = await callGetRadarKeys();
    if (isSameUser()) {
      dispatch(getKeysSuccess(keys));
    }
  } catch (error) {
    dispatch(getKeysFailure(error));
  }
};

interface Sources {
  traffic: boolean;
  ais: boolean;
}
/** What the user has wished for while the first source is being switched on. */
const wish = perRun<{ sources?: Sources }>(() => ({}));

export const disableRadar = (): AppThunk => (dispatch) => {
  dispatch(socketDisconnect(disconnectReasons.ON_DISABLE));
};
export const disableRadarAndNavigate = (): AppThunk => (dispatch) => {
  dispatch(disableRadar());
  navigationUtils.navigate('MapWrapperScreen');
};

/** Both were off. The live connection begins with what the user wishes by then. */
export const enableRadar =
  (traffic: boolean, ais: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!getValidLocation(getState())) {
      radarLocationNotAvailable();
      return;
    }
    const isSameUser = rememberUser(getState);
    wish().sources = { traffic, ais };
    await dispatch(getVesselsBatch());
    await dispatch(getKeys());
    const { sources } = wish();
    wish().sources = undefined;
    if (!sources || !isSameUser()) {
      return;
    }
    if (sources.traffic || sources.ais) {
      dispatch(socketConnectRequest(sources.traffic, sources.ais));
    } else {
      dispatch(disableRadar());
    }
  };

const switchSource =
  (source: keyof Sources, isOn: boolean): AppThunk =>
  (dispatch, getState) => {
    const { sources } = wish();
    if (sources) {
      sources[source] = isOn;
      return;
    }
    const now: Sources = { traffic: getIsTrafficEnabled(getState()), ais: getIsAISEnabled(getState()) };
    const next = { ...now, [source]: isOn };
    if (now[source] === isOn) {
      return;
    }
    if (!next.traffic && !next.ais) {
      dispatch(disableRadar());
    } else if (!now.traffic && !now.ais) {
      dispatch(enableRadar(next.traffic, next.ais));
    } else {
      dispatch(source === 'ais' ? setAISStatus(isOn) : setTrafficStatus(isOn));
    }
  };

export const setTrafficConnection = (isOn: boolean) => switchSource('traffic', isOn);
export const setAISConnection = (isOn: boolean) => switchSource('ais', isOn);

export const toggleTrafficEnabled = (): AppThunk => (dispatch, getState) => {
  dispatch(setTrafficConnection(!(wish().sources?.traffic ?? getIsTrafficEnabled(getState()))));
};
export const guardToggleAISEnabled = (): AppThunk => (dispatch, getState) => {
  dispatch(setAISConnection(!(wish().sources?.ais ?? getIsAISEnabled(getState()))));
};

/** The answer is the user's whole record. Settings that were changed since it was asked for are newer. */
export const putBoatInfo =
  (boat: Record<string, unknown>, tellFailure = (_error: unknown) => {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    const settings = getUserData(getState())?.user_settings;
    dispatch(putBoatInfoRequest(boat));
    try {
      const answer = await callPutBoatInfo(boat);
      const user = getUserData(getState());
      if (isSameUser()) {
        const isOutdated = user?.user_settings !== settings;
        const record = isOutdated ? { ...user, boat_info: answer.boat_info } : answer;
        dispatch(putBoatInfoSuccess(getUserWithValidSettings(record, undefined, getDeviceCountryCode())));
      }
    } catch (error) {
      dispatch(putBoatInfoFailure(error));
      tellFailure(error);
    }
  };

/** What is sent of the own boat replaces all that the cloud has of it: one at a time. */
const boatTurns = perRun(() => createTurns());

/** Lays a change over what the cloud has of the boat by now: another device may have described it anew. */
const changeBoat =
  (change: Record<string, unknown>, tellFailure?: (error: unknown) => void): AppThunk<Promise<void>> =>
  (dispatch, getState) =>
    boatTurns()(async () => {
      const isSameUser = rememberUser(getState);
      try {
        const boat = await callGetBoatInfo();
        if (isSameUser()) {
          await dispatch(putBoatInfo({ ...boat, ...change }, tellFailure));
        }
      } catch (error) {
        dispatch(putBoatInfoFailure(error));
        tellFailure?.(error);
      }
    });

export const tellBoatPosition = (geometry: { type: 'Point'; coordinates: unknown[] }) =>
  changeBoat({ geometry });

/** The form is gone when the answer comes: without a word its user would believe that the boat was saved. */
export const saveBoatAndGoBack =
  (change: Record<string, unknown>): AppThunk =>
  (dispatch) => {
    navigationUtils.goBack();
    dispatch(putBoatInfoRequest(change));
    dispatch(changeBoat(change, tellRequestFailure));
  };
