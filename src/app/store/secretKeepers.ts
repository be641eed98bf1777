import { outboxSecrets } from '@/core/outbox/outboxSecrets';
import type { SecretKeepers } from '@/core/persistence/secrets';
import { registeredDevicesSecrets } from '@/devices/registry/deviceSecrets';
import { zorvikABUpdaterSecrets } from '@/devices/updates/newerChartplotter/airState';
import { radarSecrets } from '@/features/traffic/trafficState';

/** An owner whose slice holds a passphrase, token or credential adds its line here: no file nor backup gets to see it. */
export const secretKeepers: SecretKeepers = {
  offline: outboxSecrets,
  radar: radarSecrets,
  registeredDevices: registeredDevicesSecrets,
  zorvikABUpdater: zorvikABUpdaterSecrets,
};
