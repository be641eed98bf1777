import { dispatchCatchError } from '@/core/telemetry/reports';
import { withTimeout } from '@/measures/time';
import { platform } from '@/platform';
import type { Sound } from '@/platform/sound/sound';
import { loadAlarmSound } from './alarmSounds';

/** Milliseconds until a sound that failed is tried again. */
const PAUSE = 5000;
/** Milliseconds after which one that hasn't answered counts as failed. */
const LONGEST_TRY = 5000;

/** Sounds as loud as the phone can, until it is silenced, and gives it back the volume that it had. */
export class Siren {
  /** The newest wish to sound: what was wished for before counts no more. */
  private wish?: object;
  private sound?: Sound;
  private isSounding = false;
  private volumeBefore?: number;

  async start(path: string | undefined) {
    const wish = {};
    this.wish = wish;
    const isWanted = () => this.wish === wish && !this.isSounding;
    this.raiseVolume(() => this.wish === wish).catch(dispatchCatchError);
    // Whoever sleeps hears nothing else: it is tried until it sounds, or is silenced. Whichever try answers first counts.
    for (let attempt = 1; isWanted(); attempt += 1) {
      try {
        const isFirst = attempt === 1;
        await withTimeout(this.play(isFirst ? path : undefined, isWanted), LONGEST_TRY, 'The siren');
      } catch (error) {
        if (attempt === 1) dispatchCatchError(error);
      }
      if (isWanted()) await new Promise((resolve) => setTimeout(resolve, PAUSE));
    }
  }

  private async play(path: string | undefined, isWanted: () => boolean) {
    const sound = await loadAlarmSound(path);
    if (!isWanted()) {
      sound.release();
      return;
    }
    this.sound?.release();
    this.sound = sound;
    await sound.play();
    if (this.sound === sound) this.isSounding = true;
  }

  /** Where the phone doesn't tell its volume, the alarm sounds as loud as it is. */
  private async raiseVolume(isWanted: () => boolean) {
    const { sounds } = platform();
    const volume = await sounds.volume().catch(() => undefined);
    if (volume !== undefined && isWanted()) {
      this.volumeBefore ??= volume;
      await sounds.setVolume(1).catch(() => {});
    }
  }

  silence() {
    this.wish = undefined;
    this.isSounding = false;
    this.sound?.stop();
    this.sound?.release();
    this.sound = undefined;
    if (this.volumeBefore !== undefined) {
      platform()
        .sounds.setVolume(this.volumeBefore)
        .catch(() => {});
      this.volumeBefore = undefined;
    }
  }
}
