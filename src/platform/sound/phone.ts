import type { Sounds } from './sound';

/** Loaded when first used: most of the time nothing sounds. */
const load = async () => (await import('./phoneSound')).sounds;

export const sounds: Sounds = {
  // A phone has the files of the build.
  prepare: async () => {},
  load: async (file) => (await load()).load(file),
  volume: async () => (await load()).volume(),
  setVolume: async (volume) => (await load()).setVolume(volume),
};
