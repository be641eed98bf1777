export interface DownloadRequest {
  /** The caller's own. One download at a time has it: the next one ends it. */
  id: string;
  url: string;
  /** The path of the file that it becomes. */
  destination: string;
  /** A download with a header, which may hold a token, ends with the application. */
  headers?: Record<string, string>;
  /**
   * What lies at the address never changes: a download that broke off goes on where it stopped, also after a restart, when
   * the same is asked for again. Whoever says so looks into the file once it is whole.
   */
  isLasting?: boolean;
  /**
   * Somebody waits for it. An iPhone may put off what it brings in the background, if it was asked from there; this one comes at
   * once, and ends where the application has to sleep.
   */
  isAwaited?: boolean;
}

export interface DownloadListener {
  onBegin?(): void;
  /** Something has come. From 0 to 1; always 0 where the server doesn't say how much there is. */
  onProgress?(part: number): void;
  /** The file is whole, at its destination. */
  onDone?(): void;
  /** Also when nothing has come for a minute, or no end of a file of unknown size in half an hour. */
  onError?(error: Error): void;
}

export interface Download {
  readonly id: string;
  readonly state: 'DOWNLOADING' | 'PAUSED' | 'STOPPED' | 'DONE' | 'FAILED';
  /** From 0 to 1. */
  readonly percent: number;
  readonly bytesWritten: number;
  /** 0 where the server doesn't say. */
  readonly totalBytes: number;
  /** Takes the former listener's place. */
  listen(listener: DownloadListener): void;
  /** Keeps what there is. */
  pause(): Promise<void>;
  resume(): void;
  /** For good. Nobody is told. */
  stop(): Promise<void>;
}

/**
 * Files that take longer than the user looks. Until one is whole there is nothing at its destination. An iPhone goes on
 * in the background; Android does while `backgroundWork` shows a 'download', a browser while its page is open.
 */
export interface Downloads {
  start(request: DownloadRequest): Download;
  /** Those that haven't ended, and those that an earlier run of the application left unfinished: they are paused. */
  existing(): Promise<Download[]>;
  /** Ends a download, and removes what has come of it. One that has failed may have left something, too. */
  discard(id: string): Promise<void>;
}
