import type { Sounds } from './sound';

/** Addresses under which files lie in memory. */
const atHand = new Map<string | number, string>();

/** A browser plays only after the user has pressed anything, and keeps the device's volume to itself. */
export const sounds: Sounds = {
  async prepare(file) {
    if (atHand.has(file)) return;
    const answer = await fetch(String(file));
    if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
    atHand.set(file, URL.createObjectURL(await answer.blob()));
  },
  async load(file) {
    const player = new Audio(atHand.get(file) ?? String(file));
    player.loop = true;
    await new Promise<void>((resolve, reject) => {
      player.oncanplaythrough = () => resolve();
      player.onerror = () => reject(new Error(player.error?.message || 'The sound could not be loaded'));
      player.load();
    });
    return {
      play: () => player.play(),
      isPlaying: () => !player.paused,
      release() {
        player.pause();
        player.removeAttribute('src');
      },
    };
  },
  volume: async () => undefined,
  setVolume: async () => {},
};
