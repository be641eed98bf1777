/** Packets of chart data that arrive in a second. */
const SPEED = 60;

export interface Download {
  total: number;
  /** Packets that had arrived when it was last paused. */
  loaded: number;
  /** When it went on, in milliseconds; absent while it is paused. */
  since?: number | undefined;
}

export const loadedOf = ({ total, loaded, since }: Download, now: number) =>
  since === undefined ? loaded : Math.min(total, loaded + Math.floor(((now - since) / 1000) * SPEED));

export const paused = (download: Download, now: number): Download => ({
  total: download.total,
  loaded: loadedOf(download, now),
});

export const resumed = (download: Download, now: number): Download => ({
  ...download,
  since: download.since ?? now,
});
