import { reloadAppAsync } from 'expo';
import { checkForUpdateAsync, fetchUpdateAsync, isEnabled, reloadAsync } from 'expo-updates';
import type { ScriptUpdater } from './scriptUpdater';

export const scriptUpdater: ScriptUpdater = {
  async fetchNewest() {
    if (isEnabled && (await checkForUpdateAsync()).isAvailable) {
      await fetchUpdateAsync();
    }
  },
  // Only a build that takes newer scripts can change to them; the other way keeps the scripts that run.
  restart: () => (isEnabled ? reloadAsync() : reloadAppAsync()),
};
