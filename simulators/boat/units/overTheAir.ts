/*
 * Takes new software from a phone in two steps. When a phone offers an update for this serial
 * number, `onService` fetches its description and then the archive, and holds the version if the
 * checksum fits. `start` then makes that the unit's version.
 */
import { createHash } from 'node:crypto';
import { type IncomingMessage, get as request } from 'node:http';
import type { Duplex } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import type { Unit } from '../network/unit';
import type { Identity } from './make';

/**
 * The request runs over the stream that `connect` opens to the phone, so it needs no host.
 */
const fetchFile = async (name: string, connect: () => Duplex) => {
  const answer = await new Promise<IncomingMessage>((resolve, reject) => {
    request({ path: `/${name}`, createConnection: connect }, resolve).on('error', reject);
  });
  if (answer.statusCode !== 200) {
    throw new Error(`The phone has no ${name}`);
  }
  return buffer(answer);
};

/** How a chartplotter of the newer platform fetches its software from a phone. It installs that when it starts. */
export const createUpdater = (details: Identity & { fetchesUpdates: boolean }) => {
  let held: string | undefined;
  const onService: Unit['onService'] = ({ type, txt }, connect) => {
    const isForUs =
      type === 'zorvikabupdater' &&
      txt.recipient_serial_number === String(details.serialNumber) &&
      txt.is_update_briefcased === 'true';
    const take = async () => {
      const { MFDs } = JSON.parse(String(await fetchFile('config-ab.json', connect)));
      const archive = await fetchFile('ota_ab.zip', connect);
      const isWhole = createHash('sha1').update(archive).digest('hex') === MFDs[0].sha1;
      // Just the version is kept, not the archive. A wrong checksum also discards a version held
      // before, while a failed fetch leaves it.
      held = isWhole ? MFDs[0].AppVersion : undefined;
    };
    // A phone that ends it amid the work is nothing special.
    if (isForUs && details.fetchesUpdates) take().catch(() => {});
  };
  const start = () => {
    // A held '2.5.0' becomes 'QZR-2.5.0'. It is cleared afterwards, so the next start changes
    // nothing.
    if (held) details.version = `QZR-${held}`;
    held = undefined;
  };
  return { onService, start };
};
