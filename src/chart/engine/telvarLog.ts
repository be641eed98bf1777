import { devError, devLog } from '@/core/liveLog/developmentLog';
import { redact } from '@/core/telemetry/redact';
import { TELVAR_LOG_HEADER } from './constants';

/** Turn it on to follow every step between the application and its chart engine. */
export const ENABLE_TELVAR_LOG: boolean = false;

/** Without secrets: a card is mounted with its key in the request. */
const writeWith =
  (write: typeof devLog) =>
  (...values: unknown[]) => {
    if (ENABLE_TELVAR_LOG) {
      write(TELVAR_LOG_HEADER, ...values.map(redact));
    }
  };

export const log = writeWith(devLog);
export const error = writeWith(devError);
