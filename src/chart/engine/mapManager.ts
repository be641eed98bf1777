/*
 * Holds one storage manager and one token getter, and offers what can be done with them as plain
 * functions. initializeMapManager chooses the manager and keeps the getter. Functions built by
 * withManager hand their arguments to the manager held at the moment of the call and resolve to
 * undefined without one. The rest, for styles, settings, objects, links and tides, take a token
 * from newToken and call the relay directly, so they still work after destroyMapManager.
 */
import { perRun } from '@/core/store/holder';
import type { Position } from '@/measures/geodesy';
import type { CategoriesBody } from '../chartSettings/categories';
import type { ChartSettingsValues } from '../chartSettings/settingsRecord';
import type { DefaultMapsManager, TokenGetter } from './managers/DefaultMapsManager';
import { MapManagerV1 } from './managers/MapManagerV1';
import { MapManagerV2 } from './managers/MapManagerV2';
import type { Corners } from './relayCalls';
import * as chartSettings from './relayCalls';
import * as styles from './relayCalls';
import {
  type ChartObject,
  callAddZorvikDevice,
  callGetInfoObjects,
  callGetQuickInfoObjects,
  callGetTideStationData,
  callGetTideStations,
  callGetZorvikDevices,
} from './relayCalls';
import { pollingTelvarCall } from './relayRequest';
import { responseCodeOf, TelvarOperationError } from './telvarErrors';
import type { TelvarInstance } from './telvarState';

/**
 * The one way of the application to what the engine holds. Operations on the charts of this device go to the
 * manager of its storage, and do nothing while there is none; everything else asks the relay itself.
 */
interface Held {
  /**
   * Undefined before initializeMapManager and after destroyMapManager, which withManager takes as
   * the sign to do nothing.
   */
  manager?: DefaultMapsManager;
  /** Stays when the manager goes. */
  getToken?: TokenGetter;
}
const held = perRun<Held>(() => ({}));

/** Keeps a manager that is there already, unless it is forced. */
export const initializeMapManager = (newApi: boolean, getToken: TokenGetter, force = false) => {
  const current = held();
  // The getter is kept along with the manager: a second call without force ignores the new one
  // too.
  if (current.manager && !force) {
    return;
  }
  // A forced replacement begins closed: a new MapManagerV2 has to go through initializeSDCard
  // again before it lists or downloads anything.
  const manager = newApi ? new MapManagerV2() : new MapManagerV1();
  current.manager = manager;
  current.getToken = getToken;
  // The manager gets the getter as well, because its operations ask for their tokens without
  // newToken below.
  manager.initialize(getToken);
};

/**
 * Only lets go of the manager. An operation that has begun goes on with the one it was handed.
 */
export const destroyMapManager = () => {
  held().manager = undefined;
};

/** Nothing comes of an operation without a manager: the engine doesn't run. */
const withManager =
  <Arguments extends unknown[], Result>(
    operation: (manager: DefaultMapsManager, ...given: Arguments) => Promise<Result>,
  ) =>
  async (...given: Arguments): Promise<Result | undefined> => {
    // Looked up at each call and not when the function is built, since the exports below are built
    // on loading, before there is a manager.
    const { manager } = held();
    // The result undefined can mean that there is no manager, but also that an operation such as
    // deleteRegion has ended and has nothing to give.
    return manager && operation(manager, ...given);
  };

export const mountSdCardForResources = withManager((manager, folder: string, key: string) =>
  manager.mountSdCardForResources(folder, key),
);
/**
 * Registers the device unless told otherwise; false opens the storage alone, without the internet.
 */
export const initializeSDCard = withManager((manager, register: boolean = true) =>
  manager.initializeSDCard(register),
);
export const getRegions = withManager((manager) => manager.getRegions());
export const addRegion = withManager((manager, description: string, bounds: Corners) =>
  manager.addRegion(description, bounds),
);
export const checkLayers = withManager((manager, regionId: string) => manager.checkLayers(regionId));
export const renameRegion = withManager((manager, id: string, description: string) =>
  manager.renameRegion(id, description),
);
export const deleteRegion = withManager((manager, id: string) => manager.deleteRegion(id));
export const updatesAvailable = withManager((manager) => manager.updatesAvailable());
export const getUpdateProgress = withManager((manager) => manager.getDownloadProgress());
/**
 * Here and in pauseUpdate three results differ in meaning: undefined says that there is no
 * manager, false comes from MapManagerV1, which can't do it, and true from MapManagerV2 once the
 * engine has accepted the call.
 */
export const resumeUpdate = withManager((manager) => manager.resumeUpdate());
export const updateAll = withManager((manager) => manager.update());
export const pauseUpdate = withManager((manager) => manager.pauseUpdate());
export const checkRegionSyncState = withManager((manager, device: TelvarInstance) =>
  manager.checkRegionSyncState(device),
);
export const startRegionSync = withManager((manager, device: TelvarInstance) =>
  manager.startRegionSync(device),
);
export const getSyncProgress = withManager((manager) => manager.getSyncProgress());
export const stopRegionSync = withManager((manager, device: TelvarInstance) =>
  manager.stopRegionSync(device),
);

/**
 * Needs the getter and not the manager. If initializeMapManager never ran, it rejects, where the
 * operations above would quietly give undefined.
 */
const newToken = async () => {
  const { getToken } = held();
  if (!getToken) {
    throw new Error('The chart engine is asked before it was started');
  }
  return getToken();
};

export const getStyles = async () => styles.callGetTelvarStyles(await newToken());

/** Of the styles; empty while the engine doesn't answer. */
export const getTelvarVersion = async () => {
  try {
    // The token is fetched within the try, so a missing getter gives an empty text as well.
    return (await styles.callGetTelvarStyleVersion(await newToken())).version;
  } catch {
    return '';
  }
};

/** Installs newer styles, if there are any, and says whether it did. */
export const updateStyles = async (production: boolean) => {
  const token = await newToken();
  // Taken once, so that the check and the installation carry the same timestamp.
  const timestamp = Date.now();
  try {
    const { update } = await styles.callUpdateCheckTelvarStyles(timestamp, token, production);
    if (!update) {
      return false;
    }
    await styles.callPostUpdateTelvarStyles(timestamp, token, production);
    return true;
  } catch (failure) {
    // The engine is still at work, be it since the check or since the installation was posted. The
    // result is then polled until it is there, and that counts as installed; if polling fails or
    // gives up, its error goes to the caller.
    if (failure instanceof TelvarOperationError) {
      await pollingTelvarCall(styles.callGetResultUpdateStyles, [token]);
      return true;
    }
    // A 502 is taken as no word of newer styles, so the present ones stay and the caller sees no
    // error.
    if (responseCodeOf(failure) === 502) {
      return false;
    }
    throw failure;
  }
};

export const getQuickInfoObjects = async (point: Position, padding: number, level: number) =>
  callGetQuickInfoObjects(await newToken(), point, padding, level);
export const getInfoObjects = async (
  quickObjects: ChartObject[],
  lan: string,
  point: Position,
  padding: number,
  level: number,
) => callGetInfoObjects(await newToken(), quickObjects, lan, point, padding, level);

export const updateChartSettings = async (settings: ChartSettingsValues) =>
  chartSettings.callChangeChartSettings(settings, await newToken());
export const getChartSettings = async (lan: string) =>
  chartSettings.callGetChartSettings(await newToken(), lan);
export const getChartSettingsCategories = async (lan: string) =>
  chartSettings.callGetChartSettingsCategories(await newToken(), lan);
export const modifyVisibilityOfChartSettingsCategories = async (body: CategoriesBody) =>
  chartSettings.callModifyVisibilityOfChartSettingsCategories(await newToken(), body);

/** Links the engine to the one in a chartplotter, unless it is already. */
export const addZorvikDevice = async (device: TelvarInstance, name: string, clientName: string) => {
  const token = await newToken();
  const linked = await callGetZorvikDevices(token);
  if (!linked.some(({ ip }) => ip === device.ip)) {
    await callAddZorvikDevice(token, device, name, clientName);
  }
};

export const getTideStationsOffline = async (bounds: Corners) =>
  callGetTideStations(await newToken(), bounds);
export const getTideStationDataOffline = async (id: string, time?: number) =>
  callGetTideStationData(await newToken(), id, time);
