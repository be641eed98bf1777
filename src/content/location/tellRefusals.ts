import { isAuthorized } from '@/core/location/permission';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { retryWithBackoff } from '@/measures/time';
import { platform } from '@/platform';
import type { LocationListener } from './locationService';
import { LOCATION_CONFIGURATIONS, type LocationUse } from './locationUses';

/** After the first failure of a question. */
const TRIES = 3;

/** What goes on in the background was begun by the user, who is asked then. */
const ask = async (listener: LocationListener, use: LocationUse) => {
  const { appState, device, permissions } = platform();
  const { inBackground } = LOCATION_CONFIGURATIONS[use];
  const known = await permissions.status('location');
  const isAsked = known === 'denied' && inBackground && appState.isActive();
  const status = isAsked ? await permissions.request('location') : known;
  if (status === 'blocked') {
    listener.onBackgroundPermissionNotGranted(true);
    listener.onError('Location permissions blocked by the user');
  } else if (status === 'denied' && inBackground) {
    listener.onBackgroundPermissionNotGranted(true);
    listener.onError('Location permissions denied by the user');
  } else if (status === 'denied') {
    listener.onError('Permissions to access to the location not granted');
  } else if (
    inBackground &&
    device.os === 'ios' &&
    !isAuthorized(await permissions.status('locationAlways'))
  ) {
    listener.onBackgroundPermissionNotGranted(false);
    listener.onError('Permissions to access to the location in background not granted');
  }
};

/**
 * Tells a use what the user doesn't allow, once they have answered. Where the phone fails to answer, the use begins while it
 * is asked again; one that goes on in the background is told when that was in vain.
 */
export const tellRefusals = async (listener: LocationListener, use: LocationUse) => {
  try {
    await ask(listener, use);
  } catch {
    retryWithBackoff(TRIES, () => ask(listener, use)).catch((error) => {
      dispatchCatchError(error);
      if (LOCATION_CONFIGURATIONS[use].inBackground) {
        listener.onBackgroundPermissionNotGranted(true);
      }
    });
  }
};
