import type { Clock } from './clock';
import { type Answers, SharedObject } from './nativeSide';

/** Milliseconds. */
const UNTIL_LOADED = 60;
/** Of the phone itself, while a headset was the louder one. */
const LOW = 0.1;

/** Plays what makes a phone heard. */
export const createLoudspeaker = (clock: Clock) => {
  let volume = 0.4;
  const playing = new Set<object>();
  let isCalled = false;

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
      this.tell();
    }
    pause() {
      playing.delete(this);
      this.tell();
    }
    remove() {
      playing.delete(this);
    }
  }
  const answers: Answers = {
    ExpoAudio: { AudioPlayer },
    VolumeManager: {
      getVolume: () => ({ volume }),
      setVolume: (next: number) => {
        volume = next;
      },
    },
  };
  return {
    answers,
    /** How loud it sounds; 0 when it doesn't. */
    loudness: () => (playing.size > 0 ? volume : 0),
    /** Somebody calls: what played falls silent, and nobody lets it go on when the call has ended. */
    call() {
      isCalled = true;
      playing.clear();
      return () => {
        isCalled = false;
      };
    },
    /** The headset is pulled out. */
    unplug() {
      playing.clear();
      volume = LOW;
    },
  };
};
