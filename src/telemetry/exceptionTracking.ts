import { isAction } from '@reduxjs/toolkit';
import { isRecord } from '@/app/persistence/restoreAction';
import type { AppMiddleware } from '@/app/store/types';
import { analyticsException, catchError } from './reports';

/** Reports the error of every failure that passes. */
export const exceptionTracking: AppMiddleware = () => (next) => (action) => {
  const result = next(action);
  if (isAction(action) && (action.type.endsWith('FAILURE') || catchError.match(action))) {
    const payload = 'payload' in action ? action.payload : undefined;
    analyticsException(isRecord(payload) ? payload.error : payload);
  }
  return result;
};
