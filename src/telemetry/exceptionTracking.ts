import { isAction, type UnknownAction } from '@reduxjs/toolkit';
import type { AppMiddleware } from '@/core/store/types';
import { analyticsException, catchError } from '@/core/telemetry/reports';
import { isRecord } from '@/platform/isRecord';

/**
 * Reports the error of every failure that passes; one that brings no error is known by its name. Where the payload has
 * the error's words alone, which may be a service's about its user, the error itself stands in `meta`.
 */
export const exceptionTracking: AppMiddleware = () => (next) => (action) => {
  if (isAction(action) && (action.type.endsWith('FAILURE') || catchError.match(action))) {
    const { payload, meta }: UnknownAction = action;
    analyticsException((isRecord(meta) && meta.error) || (isRecord(payload) && payload.error) || action.type);
  }
  return next(action);
};
