import { isAction } from '@reduxjs/toolkit';
import type { AppMiddleware } from '@/core/store/types';
import { analyticsException, catchError } from '@/core/telemetry/reports';
import { isRecord } from '@/platform/isRecord';

/** Reports the error of every failure that passes. */
export const exceptionTracking: AppMiddleware = () => (next) => (action) => {
  const result = next(action);
  if (isAction(action) && (action.type.endsWith('FAILURE') || catchError.match(action))) {
    const payload = 'payload' in action ? action.payload : undefined;
    analyticsException(isRecord(payload) ? payload.error : payload);
  }
  return result;
};
