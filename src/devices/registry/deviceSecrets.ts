import type { SecretKeeper, Secrets } from '@/core/persistence/secrets';
import { isRecord } from '@/platform/isRecord';

type Keep = (secret: unknown, name: string) => unknown;

const changedList = (
  stored: Record<string, unknown>,
  name: string,
  change: (entry: Record<string, unknown>) => unknown,
) => {
  const list = stored[name];
  return Array.isArray(list)
    ? { [name]: list.map((entry) => (isRecord(entry) ? change(entry) : entry)) }
    : {};
};

/** Each device's passphrase, and what each unit has given the phone to be let in. */
const withSecrets = (stored: unknown, keep: Keep): unknown =>
  isRecord(stored)
    ? {
        ...stored,
        ...changedList(stored, 'devices', (device) =>
          isRecord(device.properties) && typeof device.properties.passphrase === 'string'
            ? {
                ...device,
                properties: {
                  ...device.properties,
                  passphrase: keep(device.properties.passphrase, String(device.local_id)),
                },
              }
            : device,
        ),
        ...changedList(stored, 'authentications', (unit) =>
          unit.data === undefined
            ? unit
            : { ...unit, data: keep(unit.data, `authentication/${unit.registeredDeviceID}`) },
        ),
      }
    : stored;

export const registeredDevicesSecrets: SecretKeeper = {
  cut(stored) {
    const secrets: Secrets = {};
    const clean = withSecrets(stored, (secret, name) => {
      secrets[name] = typeof secret === 'string' ? secret : JSON.stringify(secret);
      return typeof secret === 'string' ? '' : {};
    });
    return { stored: clean, secrets };
  },
  join: (stored, secrets) =>
    withSecrets(stored, (empty, name) => {
      const secret = secrets[name];
      return typeof empty === 'string' ? (secret ?? '') : secret === undefined ? {} : JSON.parse(secret);
    }),
};
