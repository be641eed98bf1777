import type { Clock } from './clock';
import { type Answers, SharedObject } from './nativeSide';

/** Milliseconds. */
const UNTIL_LOADED = 60;
/** Of the phone itself, while a headset was the louder one. */
const LOW = 0.1;

/** Plays what makes a phone heard. */
export const createLoudspeaker = (clock: Clock) => {
  const volumes = { music: 0.4, alarm: 0.3 };
  const playing = new Set<object>();
  const alarms = new Set<object>();
  let hasHeadset = false;
  let isCalled = false;
  /** The one that played last, as long as it isn't released. */
  let latest: AudioPlayer | undefined;

  class AudioPlayer extends SharedObject {
    isLoaded = false;

    constructor() {
      super();
      clock.start(() => {
        this.isLoaded = true;
        this.tell();
      }, UNTIL_LOADED);
    }
    private tell() {
      this.emit('playbackStatusUpdate', { isLoaded: this.isLoaded, playing: playing.has(this) });
    }
    get playing() {
      return playing.has(this);
    }
    play() {
      if (isCalled) throw new Error('A call goes on');
      playing.add(this);
      latest = this;
      this.tell();
    }
    pause() {
      playing.delete(this);
      this.tell();
    }
    /** Only the package forgets it then. */
    remove() {}
    override release() {
      playing.delete(this);
      if (latest === this) latest = undefined;
    }
  }
  const answers: Answers = {
    ExpoAudio: { AudioPlayer },
    VolumeManager: {
      getVolume: () => ({ volume: volumes.music, ...volumes }),
      setVolume(next: number, { type }: { type: keyof typeof volumes }) {
        volumes[type] = next;
      },
    },
    AlarmSound: { makeAlarm: (player: object) => alarms.add(player) },
  };
  return {
    answers,
    /** How loud the phone itself sounds; 0 when it doesn't. A headset keeps to itself what is no alarm. */
    loudness: () =>
      Math.max(
        0,
        ...[...playing].map((player) => {
          if (alarms.has(player)) return volumes.alarm;
          return hasHeadset ? 0 : volumes.music;
        }),
      ),
    /** Somebody calls: what played falls silent, and nobody lets it go on when the call has ended. */
    call() {
      isCalled = true;
      playing.clear();
      return () => {
        isCalled = false;
      };
    },
    plugIn() {
      hasHeadset = true;
    },
    /** Somebody wants music, and presses the headset's key. */
    pressPlay() {
      latest?.play();
    },
    /** The headset is pulled out. */
    unplug() {
      hasHeadset = false;
      playing.clear();
      Object.assign(volumes, { music: LOW, alarm: LOW });
    },
  };
};
