import { PASSPHRASES, type SecretKeeper, type Secrets } from '@/core/persistence/secrets';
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

const withPassphrases = (properties: Record<string, unknown>, device: string, keep: Keep) =>
  Object.fromEntries(
    Object.entries(properties).map(([name, value]) => [
      name,
      PASSPHRASES.includes(name) && typeof value === 'string'
        ? keep(value, name === PASSPHRASES[0] ? device : `${device}/${name}`)
        : value,
    ]),
  );

/** Each device's passphrase, and what each unit has given the phone to be let in. */
const withSecrets = (stored: unknown, keep: Keep): unknown =>
  isRecord(stored)
    ? {
        ...stored,
        ...changedList(stored, 'devices', (device) =>
          isRecord(device.properties)
            ? { ...device, properties: withPassphrases(device.properties, String(device.local_id), keep) }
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
  /** Earlier versions left some of them in the file. */
  join: (stored, secrets) =>
    withSecrets(stored, (kept, name) => {
      const secret = secrets[name];
      return typeof kept === 'string' || secret === undefined ? (secret ?? kept) : JSON.parse(secret);
    }),
};
