/** Packets of chart data that arrive in a second. */
const SPEED = 60;

export interface Download {
  total: number;
  /** Packets that had arrived when it was last paused. */
  loaded: number;
  /** When it went on, in milliseconds; absent while it is paused. */
  since?: number | undefined;
  /** The user wants it to wait, with or without the internet. */
  isHeld?: boolean;
}

export const loadedOf = ({ total, loaded, since }: Download, now: number) =>
  since === undefined ? loaded : Math.min(total, loaded + Math.floor(((now - since) / 1000) * SPEED));

export const paused = (download: Download, now: number): Download => ({
  ...download,
  loaded: loadedOf(download, now),
  since: undefined,
});

export const resumed = (download: Download, now: number): Download =>
  download.isHeld ? download : { ...download, since: download.since ?? now };
