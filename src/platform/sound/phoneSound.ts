import { requireOptionalNativeModule } from 'expo';
import { type AudioPlayer, type AudioStatus, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { getVolume, setVolume, type VolumeResult } from 'react-native-volume-manager';
import { inTime } from '../http/impatient';
import type { Sounds } from './sound';

/** Milliseconds that an iPhone's volume takes to be known. */
const UNTIL_KNOWN = 500;

/** A file of the build is there at once, or never. */
const LONGEST_LOAD = 5000;

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * Written in `modules/alarm-sound`. What the package plays counts as media on Android, and those sound only from the headset or
 * the saloon's loudspeaker that is connected. An alarm sounds from the phone as well.
 */
const alarm = requireOptionalNativeModule<{
  makeAlarm(player: AudioPlayer): Promise<void>;
  /** For as long, the phone's keys turn the alarm up and down. */
  setSounding(isSounding: boolean): Promise<void>;
}>('AlarmSound');

/** Milliseconds. What couldn't be made an alarm by then sounds as media. */
const LONGEST_CHANGE = 1000;

const makeAlarm = async (player: AudioPlayer) => {
  await alarm?.makeAlarm(player);
  return alarm !== null;
};

/** The last player could be made one. An alarm has a volume of its own. */
let isAlarm = false;

/** What is to be heard now: the siren may begin while a warning still sounds, and a sound may be tried beside it. */
const sounding = new Set<AudioPlayer>();
const giveKeys = () => {
  alarm?.setSounding(isAlarm && sounding.size > 0).catch(() => {});
};

/**
 * Without `release` an Android keeps the player until the memory is tidied, and a headset's "Play" lets it sound again, when
 * nobody can stop it any more.
 */
const end = (player: AudioPlayer) => {
  player.remove();
  player.release();
};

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
    // On an iPhone a player that pauses would silence another one that is just beginning.
    const player = createAudioPlayer(file, { keepAudioSessionActive: true });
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
      end(player);
      throw error;
    });

    isAlarm = await inTime(makeAlarm(player), LONGEST_CHANGE, 'No alarm').catch(() => false);

    return {
      async play() {
        sounding.add(player);
        giveKeys();
        await becomeAudible();
        if (sounding.has(player)) player.play();
      },
      isPlaying: () => player.playing,
      release() {
        sounding.delete(player);
        player.pause();
        giveKeys();
        end(player);
      },
    };
  },
  async volume() {
    await volumeIsKnown;
    const volumes: VolumeResult & { alarm?: number } = await getVolume();
    return (isAlarm ? volumes.alarm : undefined) ?? volumes.volume;
  },
  setVolume: (volume) => setVolume(volume, { type: isAlarm ? 'alarm' : 'music' }),
};
