import type { Clock } from './clock';
import { type Answers, SharedObject } from './nativeSide';

/** Milliseconds. */
const UNTIL_LOADED = 60;

/** Plays what makes a phone heard. */
export const createLoudspeaker = (clock: Clock) => {
  let volume = 0.4;
  const playing = new Set<object>();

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
    play() {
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
  /** How loud it sounds; 0 when it doesn't. */
  return { answers, loudness: () => (playing.size > 0 ? volume : 0) };
};
