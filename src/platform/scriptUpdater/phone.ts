import { checkForUpdateAsync, fetchUpdateAsync, isEnabled, reloadAsync } from 'expo-updates';
import type { ScriptUpdater } from './scriptUpdater';

export const scriptUpdater: ScriptUpdater = {
  async fetchNewest() {
    if (isEnabled && (await checkForUpdateAsync()).isAvailable) {
      await fetchUpdateAsync();
    }
  },
  restart: () => reloadAsync(),
};
