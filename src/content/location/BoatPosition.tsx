import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getLocationPermissionStatus, onError } from '@/core/location/locationState';
import { getPowerSavingUnit } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { grantAlwaysLocationModal } from './locationPrompt';
import {
  addLocationListener,
  initializeLocationService,
  type LocationListener,
  removeLocationListener,
  restartLocationService,
  updateLocationSettings,
} from './locationService';
import { LOCATION_USES } from './locationUses';
import { processNewLocation, processStateChange } from './ownPosition';

/** Keeps the boat's position up to date while its user looks. Draws nothing. */
export const LocationService = () => {
  const dispatch = useAppDispatch();
  const level = useSelector(getPowerSavingUnit);
  const status = useSelector(getLocationPermissionStatus);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a use that goes on hears of another level below.
  useEffect(() => {
    const listener: LocationListener = {
      onLocation: (location) => dispatch(processNewLocation(location)),
      onError: (message) => dispatch(onError(message)),
      onBackgroundStateChange: (isBackground) => dispatch(processStateChange(isBackground)),
      onBackgroundPermissionNotGranted: (isBlocked) => dispatch(grantAlwaysLocationModal(null, isBlocked)),
    };
    initializeLocationService(level);
    const registered = addLocationListener(listener, { locationType: LOCATION_USES.LOCATION_FOREGROUND });
    registered.catch(dispatchCatchError);
    dispatch(processStateChange(!platform().appState.isActive()));
    return () => {
      // Another language may draw everything anew before the id is there.
      registered.then(removeLocationListener).catch(() => {});
    };
  }, [dispatch]);

  useEffect(() => updateLocationSettings(level), [level]);

  // The user may just have allowed it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is what counts.
  useEffect(restartLocationService, [status]);
  return null;
};
