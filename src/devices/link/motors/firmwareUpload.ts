import { perRun } from '@/core/store/holder';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { crc16 } from '../../device/crc16';
import { UPGRADE } from './motorServices';
import { central } from './olderMotor';
import type { Transfer, Verdict } from './trollingMotorState';

/** Milliseconds for which the motor erases its memory. */
const ERASING = 10_000;
/** Bytes that it takes at once, and in a second. A played one takes any number. */
const PACKET = 20;
const PLAYED_PACKET = 4000;
const THROUGHPUT = 4000;

const { service } = UPGRADE;

/** New firmware on its way to a motor, from its download to the motor's verdict. */
export const firmwareWork = perRun(() => ({
  /** Of the motor that gets it. Nothing may disturb its link meanwhile. */
  address: undefined as string | undefined,
  isCancelled: false,
  stopHearing: () => {},
}));

interface UploadListener {
  /** The motor takes data now. It took so many milliseconds to work out the checksum. */
  onReady(time: number): void;
  onSent(bytes: number, size: number): void;
  isStopped(): boolean;
}

/** Sends an image to a motor, as fast as that can take it, and answers how much has gone. */
export const upload = async (
  address: string,
  image: Uint8Array,
  { onReady, onSent, isStopped }: UploadListener,
): Promise<Transfer> => {
  // It only makes it faster.
  await central()
    .hurry(address)
    .catch(() => {});
  const start = Date.now();
  const announcement = new DataView(new ArrayBuffer(6));
  announcement.setUint16(0, crc16(image), true);
  announcement.setUint32(2, image.length, true);
  const checksumTime = Date.now() - start;
  const { controlPoint, dataPoint } = UPGRADE;
  await central().write(
    address,
    { service, characteristic: controlPoint },
    new Uint8Array(announcement.buffer),
  );
  await delay(ERASING);
  onReady(checksumTime);

  const isPlayed = !platform().bluetooth;
  const length = isPlayed ? PLAYED_PACKET : PACKET;
  const pause = isPlayed ? 0 : (length * 1000) / THROUGHPUT;
  const begin = Date.now();
  let size = 0;
  while (size < image.length && !isStopped()) {
    const turn = Date.now();
    const packet = image.subarray(size, size + length);
    size += packet.length;
    await central().writeUnacknowledged(address, { service, characteristic: dataPoint }, packet);
    onSent(size, image.length);
    const rest = pause - (Date.now() - turn);
    if (rest > 0) await delay(rest);
  }
  return { size, time: Date.now() - begin };
};

/** What the motor thinks of an image. Nothing if it can't be heard. */
export const hearVerdict = (address: string, onVerdict: (verdict?: Verdict) => void) => {
  const stop = central().monitor(
    address,
    { service, characteristic: UPGRADE.statePoint },
    {
      onValue: ([isChecksumOK, isFirmwareValid, low = 0, high = 0]) => {
        stop();
        onVerdict({
          isChecksumOK: Boolean(isChecksumOK),
          isFirmwareValid: Boolean(isFirmwareValid),
          checksum: low + 256 * high,
        });
      },
      onError: () => onVerdict(),
    },
  );
  return stop;
};
