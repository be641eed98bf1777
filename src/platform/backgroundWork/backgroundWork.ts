export interface WorkNotice {
  title: string;
  text: string;
  button?: { text: string; onPress(): void };
  /** From 0 to 1; 'unknown' for a bar that only shows that something goes on. Without it there is no bar. */
  progress?: number | 'unknown';
}

export type BackgroundWorkKind = 'position' | 'charts' | 'download';

/**
 * Keeps the application running while the user has something else in front. Only Android has to be asked: it shows a
 * notice for as long, and lets timers run and positions come. Where several kinds go on, it shows the first of them in
 * the order above.
 *
 * A further kind has to be named among the service's types in `scripts/appConfig.ts`.
 */
export interface BackgroundWork {
  /**
   * The first notice has to come while the application is in front; later ones change it. Fails where Android refuses,
   * as it does a position's without the permission for it.
   */
  show(kind: BackgroundWorkKind, notice: WorkNotice): Promise<void>;
  end(kind: BackgroundWorkKind): Promise<void>;
  /**
   * Says who hears of work that Android has ended by itself, as it does with a download after six hours. That goes on
   * when the application is in front again.
   */
  onEnd(listener: (notice: WorkNotice, kind: BackgroundWorkKind) => void): void;
  /** Whether the processor has to go on while the phone lies in a pocket: an Android's sleeps there, and timers wait. */
  stayAwake(isNeeded: boolean): Promise<void>;
}
