import { type AudioStatus, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { getVolume, setVolume } from 'react-native-volume-manager';
import { inTime } from '../http/impatient';
import type { Sounds } from './sound';

/** Milliseconds that an iPhone's volume takes to be known. */
const UNTIL_KNOWN = 500;

/** A file of the build is there at once, or never. */
const LONGEST_LOAD = 5000;

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

// On iPhones the package of the volume makes our sound one that the mute switch silences, once, when it is first used.
const volumeIsKnown = getVolume().then(
  () => (Platform.OS === 'ios' ? wait(UNTIL_KNOWN) : undefined),
  // An alarm sounds all the same.
  () => {},
);

const becomeAudible = async () => {
  await volumeIsKnown;
  await setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    // Any other mode is refused in the background, or gives way to other sounds.
    interruptionMode: 'mixWithOthers',
  });
};

export const sounds: Omit<Sounds, 'prepare'> = {
  async load(file) {
    const player = createAudioPlayer(file);
    player.loop = true;
    const loaded = new Promise<void>((resolve, reject) => {
      const settle = ({ isLoaded, error }: Partial<AudioStatus>) => {
        if (error || isLoaded) subscription.remove();
        if (error) reject(new Error(error));
        else if (isLoaded) resolve();
      };
      const subscription = player.addListener('playbackStatusUpdate', settle);
      settle({ isLoaded: player.isLoaded });
    });
    await inTime(loaded, LONGEST_LOAD, 'The sound could not be loaded').catch((error) => {
      player.remove();
      throw error;
    });

    let isWanted = false;
    const silence = () => {
      isWanted = false;
      player.pause();
    };
    return {
      async play() {
        isWanted = true;
        await becomeAudible();
        if (isWanted) player.play();
      },
      isPlaying: () => player.playing,
      pause: silence,
      stop() {
        silence();
        player.seekTo(0).catch(() => {});
      },
      release() {
        silence();
        player.remove();
      },
    };
  },
  async volume() {
    await volumeIsKnown;
    return (await getVolume()).volume;
  },
  setVolume: (volume) => setVolume(volume),
};
