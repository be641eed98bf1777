import type { Sounds } from './sound';

/** A browser plays only after the user has pressed anything, and keeps the device's volume to itself. */
export const sounds: Sounds = {
  async load(file) {
    const player = new Audio(String(file));
    player.loop = true;
    await new Promise<void>((resolve, reject) => {
      player.oncanplaythrough = () => resolve();
      player.onerror = () => reject(new Error(player.error?.message || 'The sound could not be loaded'));
      player.load();
    });
    return {
      play: () => player.play(),
      pause: () => player.pause(),
      stop() {
        player.pause();
        player.currentTime = 0;
      },
      release() {
        player.pause();
        player.removeAttribute('src');
      },
    };
  },
  volume: async () => undefined,
  setVolume: async () => {},
};
