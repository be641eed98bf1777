import { type PermissionStatus, platform } from '@/platform';
import { store } from '../store/holder';
import { onLocationPermissionChange } from './locationState';

/** A phone that can't tell may still have positions. */
const AUTHORIZED: readonly PermissionStatus[] = ['granted', 'limited', 'unavailable'];

/** With `ask`, the user is asked where the system still allows it. */
export const hasLocationPermission = async (ask = false): Promise<boolean> => {
  const { permissions } = platform();
  const known = await permissions.status('location');
  const status = known !== 'granted' && ask ? await permissions.request('location') : known;
  store().dispatch(onLocationPermissionChange(status));
  return AUTHORIZED.includes(status);
};

/** The outcome shows by the next position. */
export const checkLocationPermission = async (): Promise<void> => {
  await hasLocationPermission(true);
};
