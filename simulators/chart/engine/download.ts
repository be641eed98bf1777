export interface Download {
  total: number;
  /** Packets that had arrived when it was last paused. */
  loaded: number;
  /** When it went on, in milliseconds; absent while it is paused. */
  since?: number | undefined;
  /** The user wants it to wait, with or without the internet. */
  isHeld?: boolean;
}

/** With so many packets in a second. */
export const loadedOf = ({ total, loaded, since }: Download, now: number, speed: number) =>
  since === undefined ? loaded : Math.min(total, loaded + Math.floor(((now - since) / 1000) * speed));

export const paused = (download: Download, now: number, speed: number): Download => ({
  ...download,
  loaded: loadedOf(download, now, speed),
  since: undefined,
});

export const resumed = (download: Download, now: number): Download =>
  download.isHeld ? download : { ...download, since: download.since ?? now };
