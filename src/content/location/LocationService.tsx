import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import {
  getIsInBackground,
  getLocationPermissionStatus,
  onError,
  onLocation,
} from '@/core/location/locationState';
import { hasLocationPermission } from '@/core/location/permission';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { platform } from '@/platform';

/** Keeps the boat's position up to date while its user looks. Draws nothing. */
export const LocationService = () => {
  const dispatch = useDispatch();
  const isLoggedIn = useSelector(getIsLoggedIn);
  const isInBackground = useSelector(getIsInBackground);
  const isGranted = useSelector(getLocationPermissionStatus) === 'granted';

  useEffect(() => {
    if (isLoggedIn) {
      hasLocationPermission(true).catch((error) => dispatch(onError(String(error))));
    }
  }, [isLoggedIn, dispatch]);

  useEffect(() => {
    if (!isLoggedIn || !isGranted || isInBackground) {
      return undefined;
    }
    return platform().location.watch(
      (position) => dispatch(onLocation(position)),
      (message) => dispatch(onError(message)),
    );
  }, [isLoggedIn, isGranted, isInBackground, dispatch]);
  return null;
};
