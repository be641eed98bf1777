import { type Action, isAction } from '@reduxjs/toolkit';
import { isScreenOpened } from '@/core/navigation/screenOpened';
import { getMayNameUser } from '@/core/session/accountSelectors';
import type { AppMiddleware } from '@/core/store/types';
import { captureActionBreadcrumb, SENTRY_BREADCRUMB_TYPE } from '@/core/telemetry/crashReports';

const { HTTP, NAVIGATION, DEFAULT } = SENTRY_BREADCRUMB_TYPE;

const describe = (action: Action, mayName: boolean) =>
  mayName && isScreenOpened(action)
    ? {
        type: NAVIGATION,
        message: `${action.type}: From ${action.from} to ${action.routeName}`,
      }
    : { type: action.type.endsWith('REQUEST') ? HTTP : DEFAULT, message: action.type };

/** Leaves a trail of all that happened, which a crash report takes along. */
export const breadcrumbsMiddleware: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    if (isAction(action) && !action.type.includes('COMPLETE_TRANSITION')) {
      captureActionBreadcrumb({
        ...describe(action, getMayNameUser(getState())),
        data: 'payload' in action ? action.payload : undefined,
      });
    }
    return next(action);
  };
