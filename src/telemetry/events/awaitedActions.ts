import { setConnectDevice, setDontShowAgain, setNotNow } from '@/account/onboarding/brandedOnBoarding';
import { callPhone } from '@/content/publicPlaces/publicPlacesActions';
import { addLastPoint } from '@/content/routes/measureDistance/measureDistanceState';
import { AUTH_ACTION_TYPES } from '@/core/session/authActions';
import { analyticsDownloadMapsSucceeded } from '@/features/offlineCharts/offlineMapsState';

/** They exist, and nothing calls them yet. */
export const UNCALLED_ACTIONS = {
  addLastPoint,
  analyticsDownloadMapsSucceeded,
  callPhone,
  setConnectDevice,
  setDontShowAgain,
  setNotNow,
};

/**
 * What the event table waits for and nothing dispatches yet. Once an owner makes such an action, its own constant takes the
 * place of the text here.
 */
export const AWAITED_ACTIONS = {
  /** The chart engine had to be started anew. */
  TELVAR_SERVER_STARTED_AFTER_BACKGROUND: 'ANALYTICS/TELVAR_SERVER_STARTED_AFTER_BACKGROUND',
  TELVAR_SERVER_STARTED_AFTER_OFFLINE: 'ANALYTICS/TELVAR_SERVER_STARTED_AFTER_OFFLINE',
  AUTH_SIGNUP_FAILURE: AUTH_ACTION_TYPES.SIGNUP_FAILURE,

  DOWNLOAD_MAPS_SUCCEEDED: analyticsDownloadMapsSucceeded.type,
  MEASURE_DISTANCE_ADD_POINT: addLastPoint.type,
  PUBLIC_PLACE_CALL_PHONE: callPhone.type,
  BRANDED_ONBOARDING_CONNECT_DEVICE: setConnectDevice.type,
  BRANDED_ONBOARDING_NOT_NOW: setNotNow.type,
  BRANDED_ONBOARDING_DISMISS: setDontShowAgain.type,
} as const;
