import { type PermissionStatus, platform } from '@/platform';
import { store } from '../store/holder';
import { onLocationPermissionChange } from './locationState';

/** Limited ones are only approximate. A phone that can't tell may still have positions. */
const AUTHORIZED: readonly (PermissionStatus | null)[] = ['granted', 'limited', 'unavailable'];
export const isAuthorized = (status: PermissionStatus | null) => AUTHORIZED.includes(status);

/** With `ask`, the user is asked where the system still allows it. */
export const hasLocationPermission = async (ask = false): Promise<boolean> => {
  const { permissions } = platform();
  const known = await permissions.status('location');
  const status = ask && !isAuthorized(known) ? await permissions.request('location') : known;
  store().dispatch(onLocationPermissionChange(status));
  return isAuthorized(status);
};
