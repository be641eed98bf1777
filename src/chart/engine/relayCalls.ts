import { TELVAR } from '@/core/config';
import type { Position } from '@/measures/geodesy';
import { localDstOffsetInMinutes } from '@/measures/time';
import type { CategoriesBody, ChartCategories } from '../chartSettings/categories';
import type { ChartSettingsDTO, ChartSettingsValues } from '../chartSettings/settingsRecord';
import { MOBILE_SD_CARD_NAME, TELVAR_LOG_HEADER } from './constants';
import { pollingTelvarCall, telvarRequest } from './relayRequest';
import type { TelvarInstance, TelvarStyle } from './telvarState';

/** Two opposite corners as [longitude, latitude], whichever comes first. */
export type Corners = readonly [first: readonly number[], second: readonly number[]];

const sorted = ([[lng1 = 0, lat1 = 0], [lng2 = 0, lat2 = 0]]: Corners) => ({
  minLng: Math.min(lng1, lng2),
  minLat: Math.min(lat1, lat2),
  maxLng: Math.max(lng1, lng2),
  maxLat: Math.max(lat1, lat2),
});

/** Latitudes come first. */
export const getQueryParamsFromBounds = (bounds: Corners): string => {
  const { minLng, minLat, maxLng, maxLat } = sorted(bounds);
  return `bbox=${minLat},${minLng},${maxLat},${maxLng}`;
};

export const boundsToWKT = (bounds: Corners): string => {
  const { minLng, minLat, maxLng, maxLat } = sorted(bounds);
  const points = [
    [minLng, minLat],
    [minLng, maxLat],
    [maxLng, maxLat],
    [maxLng, minLat],
    [minLng, minLat],
  ];
  return `POLYGON((${points.map((point) => point.join(' ')).join(', ')}))`;
};

/** The local day of a time in milliseconds, or today; with the daylight saving that most of it has. */
export const getDateQueryParams = (time?: number): string => {
  const date = new Date(time || Date.now());
  date.setHours(12);
  return [
    `year=${date.getFullYear()}`,
    `month=${date.getMonth() + 1}`,
    `day=${date.getDate()}`,
    `dstoffset=${localDstOffsetInMinutes(date)}`,
  ].join('&');
};

type Value = string | number;

/** Some values come from other devices, so each is one component of the address and no more. */
export const path = (texts: TemplateStringsArray, ...values: Value[]) =>
  String.raw({ raw: texts }, ...values.map(encodeURIComponent));

export const query = (values: Record<string, Value>) =>
  Object.entries(values)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&');

/** Calls the relay of this device's engine at a path that begins with a slash. */
export const relay = <Row>(authToken: string, at: string, method?: string, body?: unknown) =>
  telvarRequest<Row>(TELVAR.LOCAL_URL + at, authToken, method, body);

/** For answers that hold exactly one record. */
export const one = <Row>(results: Row[] | undefined, failure: string): Row => {
  const [record, ...others] = results ?? [];
  if (record === undefined || others.length > 0) {
    throw new Error(`${TELVAR_LOG_HEADER} ${failure}`);
  }
  return record;
};

/** An offline map of earlier versions. */
export interface Bundle {
  bundle: string;
  name: string;
  bbox: number[];
}

export const callFetchOfflineBundles = (authToken: string) =>
  relay<Pick<Bundle, 'bundle'>>(authToken, '/relay/offline/bundles');

export const callFetchOfflineBundle = async (bundle: string, authToken: string) =>
  (await relay<Bundle>(authToken, path`/relay/offline/bundles/${bundle}`))[0];

export const callDeleteOfflineBundle = (bundle: string, authToken: string) =>
  relay(authToken, path`/relay/offline/bundles/${bundle}`, 'DELETE');

/** What the chart shows near a point. Its form is the engine's; the inspection reads it. */
export type ChartObject = Record<string, unknown>;

const near = ([lng, lat]: Position, padding: number, level: number) => ({ lng, lat, padding, level });

export const callGetQuickInfoObjects = (authToken: string, point: Position, padding: number, level: number) =>
  relay<ChartObject>(authToken, `/plugin/info/quick?${query(near(point, padding, level))}`);

/** The same objects, with texts in a language. */
export const callGetInfoObjects = (
  authToken: string,
  quickObjects: ChartObject[],
  lan: string,
  point: Position,
  padding: number,
  level: number,
) =>
  relay<ChartObject>(
    authToken,
    `/relay/dictionaries/translateinfo?${query({ lan, ...near(point, padding, level) })}`,
    'POST',
    quickObjects,
  );

const SETTINGS = '/plugin/chartsettings';
const CATEGORIES = '/plugin/chartsettings/categories';

/** The first element holds them all. */
export const callGetChartSettings = (authToken: string, lan = 'en') =>
  relay<ChartSettingsDTO>(authToken, `${SETTINGS}?${query({ lan })}`);

/** The first element holds them all. */
export const callGetChartSettingsCategories = (authToken: string, lan: string) =>
  relay<ChartCategories>(authToken, `${CATEGORIES}?${query({ lan })}`);

export const callModifyVisibilityOfChartSettingsCategories = (authToken: string, body: CategoriesBody) =>
  relay(authToken, CATEGORIES, 'POST', body);

export const callChangeChartSettings = async (settings: ChartSettingsValues, authToken: string) => {
  await relay(authToken, SETTINGS, 'POST', settings);
};

// The link to the engine in a chartplotter, and the copying of regions to it.

export interface RegionStates {
  region_states: { region_id: string; intersections: unknown }[];
}

export interface CardSyncProgress {
  sdcard: string;
  /** Absent or 0 while the card is fine. */
  error_code?: number;
  regions: { region_id: string; state: 'to_do' | 'running' | 'done' }[];
}

export const callGetZorvikDevices = (authToken: string) =>
  relay<{ ip: string }>(authToken, '/relay/networks/summary');

export const callAddZorvikDevice = (
  authToken: string,
  { ip, port }: TelvarInstance,
  name: string,
  client_name: string,
) =>
  relay(authToken, `${path`/relay/networks/${ip}`}?${query({ port })}`, 'POST', {
    name,
    bidirectional_link: true,
    client_name,
  });

const SYNC = '/relay/chartsynchronization';

export const callCheckRegionState = async (authToken: string, { ip }: TelvarInstance) =>
  one(
    await relay<RegionStates>(authToken, `${SYNC}/checkregionsstate?${query({ remote_ip: ip })}`),
    'Error getting the region states',
  );

export const callSynchronizationStart = async (
  authToken: string,
  { ip }: TelvarInstance,
  direction = 'local_to_remote',
) => {
  one(
    await relay(authToken, `${SYNC}/start?${query({ remote_ip: ip, direction })}`),
    'Error starting the synchronization',
  );
};

export const callSynchronizationDelete = async (authToken: string, { ip }: TelvarInstance) => {
  one(
    await relay(authToken, `${SYNC}?${query({ remote_ip: ip })}`, 'DELETE'),
    'Error deleting the synchronization',
  );
};

/** Fails with a `TelvarOperationError` that holds the same list while the copying goes on. */
export const callSynchonizationProgress = (authToken: string) =>
  relay<CardSyncProgress>(authToken, '/relay/result/chartsynchronization');

/** Chart content that the engine can fetch for one of its cards. */
export interface NewContent {
  sku_code: string;
  /** "create" while the card is still to be made. */
  whats_new?: string;
}

/** Fails with 404 while this device isn't registered. */
export const callDeviceIsRegistered = async (authToken: string) => {
  await relay(authToken, '/relay/device/checkregistration');
};

/** Fails with 409 when it is registered already. */
export const callDeviceRegister = async (authToken: string) => {
  await relay(authToken, '/relay/device/register', 'POST', {});
};

export const callCheckForNewContent = async (authToken: string) =>
  one(
    await relay<{ new_content_available: NewContent[] }>(authToken, '/relay/checkfornewcontent'),
    'Error getting the new content',
  );

/** Empties the engine's caches: that of the tiles, or "all" of them. */
export const callDeleteSdkClean = (authToken: string, what = 'tilecache') =>
  relay(authToken, path`/relay/sdkclean/${what}`, 'DELETE');

export const callLogsCreate = (authToken: string) =>
  relay(authToken, '/relay/logger?enable_file_log=true&min_log_level=debug');

// The card on which the engine keeps the charts of this device.

export interface UpdateState {
  total_packets: number;
  packets_loaded: number;
  packets_failed: number;
}
interface CardProgress {
  update_state: UpdateState;
}

/** A part of the chart that can be downloaded. */
export interface ChartLayer {
  id: string;
  /** Bytes. */
  disk_storage_size: number;
}
export interface ContentInfo {
  update?: ChartLayer[] | null;
}

export const callCreateSdCard = async (authToken: string, bundle = MOBILE_SD_CARD_NAME) =>
  one(await relay(authToken, '/relay/offline/sd', 'POST', { bundle }), 'Error creating the sd card');

export const callDeleteSdCard = async (authToken: string, card = MOBILE_SD_CARD_NAME) => {
  await relay(authToken, path`/relay/offline/sd/${card}`, 'DELETE');
};

const isEmpty = (record?: object) => !record || Object.keys(record).length === 0;

/** The progress of the update, or else the card's own record, which has the one of the last update. */
export const callGetSdCard = async (authToken: string, card = MOBILE_SD_CARD_NAME) => {
  const progress = await relay<CardProgress>(authToken, path`/relay/offline/sd/${card}/update_state`);
  const answer = isEmpty(progress?.[0])
    ? await relay<CardProgress>(authToken, path`/relay/offline/sd/${card}`)
    : progress;
  return one(answer, `Error getting the progress of the ${card}`);
};

export const callSdCardUpdateState = async (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  one(
    await relay<CardProgress>(authToken, path`/relay/offline/sd/${card}/update_state`),
    `Error getting the update state ${card}`,
  );

/** Makes the engine look for new layers. Fails with 303 while it looks already. */
export const callSdCardNewContentInfo = async (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  one(
    await relay<ContentInfo>(authToken, path`/relay/offline/sd/${card}/newcontentinfo`),
    `Error getting the content info for the sdcard ${card}`,
  );

/** What that look has found, once it has ended. */
export const callSdCardNewContentInfoDetail = async (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  one(
    await pollingTelvarCall(relay<ContentInfo>, [
      authToken,
      path`/relay/result/offline/sd/newcontentinfo/${card}`,
    ]),
    `Error getting the detailed content info for the sdcard ${card}`,
  );

const changeDownload = async (authToken: string, card: string, change: Record<string, unknown>) => {
  await relay(authToken, path`/relay/offline/sd/${card}/update`, 'POST', change);
};
export const callSdCardStartDownload = (authToken: string, update: string[], card = MOBILE_SD_CARD_NAME) =>
  changeDownload(authToken, card, { update });
export const callSdCardStartDownloadResume = (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  changeDownload(authToken, card, { command: 'resume' });
export const callSdCardStartDownloadPause = (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  changeDownload(authToken, card, { command: 'pause' });

/** An area of the chart that is kept on this device. */
export interface Region {
  id: string;
  description: string;
  /** WKT, but for regions of earlier versions. */
  geometry: string;
}

export const callGetRegions = (authToken: string) => relay<Region>(authToken, '/relay/regions');

/** Gives the new region's id. */
export const callCreateRegion = async (authToken: string, description: string, bounds: Corners) =>
  one(
    await relay<string>(authToken, '/relay/regions', 'POST', { geometry: boundsToWKT(bounds), description }),
    `Error creating the region ${description}`,
  );

export const callRenameRegion = (authToken: string, id: string, description: string) =>
  relay(authToken, '/relay/regions/rename', 'POST', { id, description });

export const callDeleteRegion = async (authToken: string, id: string) =>
  one(await relay(authToken, path`/relay/regions/${id}`, 'DELETE'), `Error deleting the region ${id}`);

/** Ends when the region is gone. */
export const callCheckDeleteRegionStatus = (authToken: string, id: string) =>
  pollingTelvarCall(relay, [authToken, path`/relay/result/regions/delete/${id}`]);

// Folders of chart resources that the engine mounts as cards.

export interface ResourceCard {
  sdcard: string;
}

export const callGetSDCards = (authToken: string) => relay<ResourceCard>(authToken, '/relay/sdcards');

/** Mounts a folder. While that goes on, the answer names the new card. */
export const callSetSDCard = (folder: string, key: string, authToken: string) =>
  relay<ResourceCard>(authToken, '/relay/sdcards', 'POST', { path: folder, key });

export const callGetSDCardMount = (authToken: string, sdcard: string) =>
  relay(authToken, path`/relay/result/sdcards/mount/${sdcard}`);

export const callDeleteSDCard = (sdcard: string, authToken: string) =>
  relay(authToken, path`/relay/sdcards/${sdcard}`, 'DELETE');

/** Where the map loads a chart style from. Another `lastUpdate` makes it load the style anew. */
export const telvarStyleURL = (styleId: string, lastUpdate?: number) =>
  `${TELVAR.SET_STYLE_URL}${styleId}${lastUpdate ? `&lastUpdate=${lastUpdate}` : ''}`;

export const callGetTelvarStyles = (authToken: string) =>
  relay<TelvarStyle>(authToken, '/relay/style/getstyles');

export const callGetTelvarStyleVersion = async (authToken: string) =>
  one(
    await relay<{ version: string }>(authToken, '/relay/style/version'),
    'Error getting the version of the styles',
  );

/** The time keeps caches on the way from answering with an old index. */
const newestIndex = (timestamp: number, production: boolean) => ({
  indexurl: `${production ? TELVAR.STYLE_INDEX_URL : TELVAR.STYLE_INDEX_URL_STAGE}?timestamp=${timestamp}`,
});

export const callUpdateCheckTelvarStyles = async (timestamp: number, authToken: string, production = true) =>
  one(
    await relay<{ update?: boolean }>(
      authToken,
      '/relay/style/update-check',
      'POST',
      newestIndex(timestamp, production),
    ),
    'Error updating the telvar styles',
  );

export const callPostUpdateTelvarStyles = (timestamp: number, authToken: string, production = true) =>
  relay(authToken, '/relay/style/updatestyles', 'POST', newestIndex(timestamp, production));

export const callGetResultUpdateStyles = async (authToken: string) =>
  one(await relay(authToken, '/relay/result/style/updatestyles'), 'Error getting the result of the update');

export interface TideStation {
  tide_id: string;
  name: string;
  position: Position;
}

/** A height of the water in metres, at a time by the clock of this device. */
export interface TideHeight {
  year: number;
  /** From 1 on. */
  month: number;
  day: number;
  hour: number;
  minute: number;
  height: number;
}

/** The tides of one day. */
export interface TideStationData {
  station_id: string;
  /** Hours by which the clocks there are ahead of UTC. */
  timezone?: number;
  /** High and low water. */
  events: TideHeight[];
  prediction: TideHeight[];
}

/** Without an answer there are no stations to show; nobody has asked for them. */
export const callGetTideStations = async (authToken: string, bounds: Corners): Promise<TideStation[]> => {
  try {
    return await relay<TideStation>(authToken, `/plugin/t_c/tides?${getQueryParamsFromBounds(bounds)}`);
  } catch {
    return [];
  }
};

export const callGetTideStationData = async (authToken: string, id: string, time?: number) =>
  (
    await relay<TideStationData>(authToken, `${path`/plugin/t_c/tides/${id}`}?${getDateQueryParams(time)}`)
  )[0];
