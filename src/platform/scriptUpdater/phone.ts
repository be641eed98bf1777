import { reloadAppAsync } from 'expo';
import * as updates from 'expo-updates';
import { isRecord } from '../isRecord';
import type { ScriptUpdater } from './scriptUpdater';

/** Tells the server which deployment is wanted. What was installed from one keeps its name. */
const DEPLOYMENT = 'expo-channel-name';

const fetchNewest = async () => {
  if (!updates.isEnabled || !(await updates.checkForUpdateAsync()).isAvailable) {
    return false;
  }
  await updates.fetchUpdateAsync();
  return true;
};

export const scriptUpdater: ScriptUpdater = {
  isInPieces: false,
  async fetchNewest() {
    await fetchNewest();
  },
  // Only a build that takes newer scripts can change to them; the other way keeps the scripts that run.
  restart: () => (updates.isEnabled ? updates.reloadAsync() : reloadAppAsync()),
  isReplaced: async () => false,
  async runningPackage() {
    const { isEnabled, isEmbeddedLaunch, manifest, runtimeVersion, updateId } = updates;
    if (!isEnabled || isEmbeddedLaunch || !updateId) {
      return undefined;
    }
    const told = 'metadata' in manifest && isRecord(manifest.metadata) ? manifest.metadata : {};
    return {
      appVersion: runtimeVersion ?? '',
      label: String(told.label ?? updateId.slice(0, 8)),
      deploymentKey: String(told.deploymentKey ?? updates.channel ?? ''),
      packageHash: updateId,
    };
  },
  async sync(deploymentKey, mayInstall) {
    updates.setUpdateRequestHeadersOverride({ [DEPLOYMENT]: deploymentKey });
    try {
      if ((await fetchNewest()) && (await mayInstall())) {
        await updates.reloadAsync();
      }
    } finally {
      // The usual look for newer scripts asks the usual deployment.
      updates.setUpdateRequestHeadersOverride(null);
    }
  },
};
