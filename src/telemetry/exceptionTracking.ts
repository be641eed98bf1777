import { isAction } from '@reduxjs/toolkit';
import type { AppMiddleware } from '@/core/store/types';
import { analyticsException, catchError } from '@/core/telemetry/reports';
import { isRecord } from '@/platform/isRecord';

/** Reports the error of every failure that passes; one that brings no error is known by its name. */
export const exceptionTracking: AppMiddleware = () => (next) => (action) => {
  if (isAction(action) && (action.type.endsWith('FAILURE') || catchError.match(action))) {
    const payload = 'payload' in action ? action.payload : undefined;
    analyticsException((isRecord(payload) && payload.error) || action.type);
  }
  return next(action);
};
