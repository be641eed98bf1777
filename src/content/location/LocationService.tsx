import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { getIsLoggedIn } from '@/account/accountSelectors';
import { platform } from '@/platform';
import { getIsInBackground, getLocationPermissionStatus, onError, onLocation } from './locationState';
import { hasLocationPermission } from './permission';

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
