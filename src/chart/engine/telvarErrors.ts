import { devError, devLog } from '@/core/liveLog/developmentLog';
import { redact } from '@/core/telemetry/redact';
import type { TextKey } from '@/i18n/texts';
import { TELVAR_LOG_HEADER } from './constants';

/** Turn it on to follow every step between the application and its chart engine. */
export const ENABLE_TELVAR_LOG: boolean = false;

/** Without secrets: a card is mounted with its key in the request. */
const writeWith =
  (write: typeof devLog) =>
  (...values: unknown[]) => {
    if (ENABLE_TELVAR_LOG) {
      write(TELVAR_LOG_HEADER, ...values.map((value) => redact(value)));
    }
  };

export const log = writeWith(devLog);
export const error = writeWith(devError);

/** Failures that the application names itself; the engine's own codes are those of HTTP. */
export enum TelvarErrorCodes {
  REGION_CREATE_AREA_ALREADY_DOWNLOADED = 700,
  REGION_CREATE_UNKNOWN_ERROR = 701,
  REGION_DOWNLOAD_ERROR = 702,
  REGION_DELETING = 703,
  REGION_NOT_DELETED_ON_UPDATING = 704,
  NOT_SD_CARD_MOUNTED_OR_NOT_DEVICE_REGISTERED = 705,
  NOT_INITIALIZED = 707,
  REGISTER_DEVICE_ERROR = 708,
  INITIALIZE_SD_CARD_ERROR = 709,
  TIMEOUT = 710,
  TELVAR_NOT_INITIALIZED = 711,
  TELVAR_NOT_READY = 712,
  TELVAR_UNKNOWN_ERROR = 713,
  REMOTE_DEVICE_DOESNT_SUPPORT_SYNC = 714,
  REMOTE_DEVICE_NOT_FOUND = 715,
  TIMEZONE_NOT_SYNCHED = 716,
  PROCESS_STILL_RUNNING = 717,
  UNEXPECTED_ERROR = 718,
  READ_ONLY_SDCARD = 719,
}

const TEXTS: Partial<Record<TelvarErrorCodes, TextKey>> = {
  [TelvarErrorCodes.REGION_CREATE_AREA_ALREADY_DOWNLOADED]: 'offline_packs.error_area_already_downloaded',
  [TelvarErrorCodes.REGION_CREATE_UNKNOWN_ERROR]: 'offline_packs.error_creating_map',
  [TelvarErrorCodes.REGION_DOWNLOAD_ERROR]: 'offline_packs.error_downloading_map',
  [TelvarErrorCodes.REGION_DELETING]: 'offline_packs.error_is_deleting_a_region',
  [TelvarErrorCodes.REGION_NOT_DELETED_ON_UPDATING]: 'offline_packs.error_not_delete_allowed',
  [TelvarErrorCodes.NOT_SD_CARD_MOUNTED_OR_NOT_DEVICE_REGISTERED]: 'offline_packs.error_not_sd_mounted',
  [TelvarErrorCodes.NOT_INITIALIZED]: 'offline_packs.error_not_initialized',
  [TelvarErrorCodes.REGISTER_DEVICE_ERROR]: 'offline_packs.error_registering_device',
  [TelvarErrorCodes.INITIALIZE_SD_CARD_ERROR]: 'offline_packs.error_initializing_sd_card',
  [TelvarErrorCodes.TIMEOUT]: 'offline_packs.error_timeout',
  [TelvarErrorCodes.TELVAR_NOT_INITIALIZED]: 'offline_packs.error_not_initialized',
  [TelvarErrorCodes.REMOTE_DEVICE_DOESNT_SUPPORT_SYNC]: 'offline_packs.remote_device_doesnt_support_sync',
  [TelvarErrorCodes.REMOTE_DEVICE_NOT_FOUND]: 'offline_packs.remote_device_not_found',
  [TelvarErrorCodes.TIMEZONE_NOT_SYNCHED]: 'offline_packs.timezone_not_synched',
  [TelvarErrorCodes.PROCESS_STILL_RUNNING]: 'offline_packs.sync_charts_still_running',
  [TelvarErrorCodes.UNEXPECTED_ERROR]: 'offline_packs.sync_charts_unexpected_error',
  [TelvarErrorCodes.READ_ONLY_SDCARD]: 'offline_packs.sync_charts_sdcard_readonly',
};

/** What the user reads, by code. Some failures pass by themselves and have no text. */
export const TelvarErrorCodesDescription = Object.fromEntries(
  Object.entries(TEXTS).map(([code, description]) => [code, { code: Number(code), description }]),
);

/** A failure of the engine, or of the way to it. Its message may be a key of the texts. */
export class TelvarError extends Error {
  override name = 'TelvarError';
  constructor(
    message: string,
    readonly response_code: number,
    readonly sourceError?: unknown,
  ) {
    super(message);
  }
}

/** A failure that the application names itself. */
export class TelvarCustomError extends TelvarError {
  override name = 'TelvarCustomError';
  constructor(code: TelvarErrorCodes, sourceError?: unknown) {
    super(TelvarErrorCodesDescription[code]?.description ?? 'offline_packs.error_timeout', code, sourceError);
  }
}

/** No failure yet: the engine is still at it. */
export class TelvarOperationError extends TelvarError {
  override name = 'TelvarOperationError';
  constructor(
    response_code: number,
    readonly results: unknown,
  ) {
    super('Telvar operation is still in progress', response_code);
  }
}

export const responseCodeOf = (error: unknown): number | undefined =>
  error instanceof TelvarError ? error.response_code : undefined;
