import { resetToNorth } from '@/chart/camera/cameraActions';
import { getUserData } from '@/core/session/accountSelectors';
import { type SettingOf, updateUserSettings } from '@/core/settings/userSettingsChange';
import type { AppThunk } from '@/core/store/types';

/** Flips what the user's own record says; what it lacks counts as off. */
export const toggleUserSetting =
  (name: SettingOf<boolean>): AppThunk =>
  (dispatch, getState) => {
    const isOn = !getUserData(getState())?.user_settings?.[name];
    if (name === 'mapRotation' && !isOn) {
      // A chart that no longer turns must not stay as it was turned.
      dispatch(resetToNorth());
    }
    dispatch(updateUserSettings({ [name]: isOn }));
  };
