import { isAction } from '@reduxjs/toolkit';
import { getMayNameUser } from '@/core/session/accountSelectors';
import { USER_RECORDS } from '@/core/settings/waitingSettings';
import type { AppMiddleware } from '@/core/store/types';
import { forgetAnalyticsUser } from '@/core/telemetry/identity';

/** Any answer that has the user's record may tell that they don't want to be known any more: another device has asked. */
export const withdrawnElsewhere: AppMiddleware =
  ({ getState }) =>
  (next) =>
  (action) => {
    const wasNamed = getMayNameUser(getState());
    const result = next(action);
    if (wasNamed && isAction(action) && USER_RECORDS.includes(action.type) && !getMayNameUser(getState())) {
      forgetAnalyticsUser();
    }
    return result;
  };
