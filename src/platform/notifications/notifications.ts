export interface NotificationChannel {
  id: string;
  name: string;
  description: string;
  /** None, or an alarm's: that is heard also while the phone is silenced, or keeps quiet for the night. */
  sound: 'none' | 'alarm';
  vibrate: boolean;
}

export interface Notification {
  title: string;
  message: string;
  /** Where Android files it. */
  channel: string;
  /** A newer one with the same id takes its place, whether it is planned or shown. Without one, the system gives it one. */
  id?: string;
  /** Comes back when it is delivered, together with the id. */
  data?: Record<string, unknown>;
  /** An iPhone that keeps quiet for the night lets it through. Android goes by the channel. */
  isUrgent?: boolean;
}

/** One of ours, or one from afar. */
export interface DeliveredNotification {
  id: string;
  message: string;
  data: Record<string, unknown>;
  /** The user has pressed it; otherwise it has only come. */
  userInteraction: boolean;
  /** The application was in front. */
  foreground: boolean;
}

export interface Notifications {
  /** Has notifications shown also while the application is in front. */
  configure(): void;
  /** Asks the user, unless they have answered, and says whether they allow notifications. */
  requestPermission(): Promise<boolean>;
  hasPermission(): Promise<boolean>;
  /** Makes it unless it is there. Only Android has channels, and nobody can change one's sound afterwards. */
  createChannel(channel: NotificationChannel): Promise<void>;
  /** Posts one at once, also while the application is in front. */
  show(notification: Notification): Promise<void>;
  /**
   * Has one posted at that time, in milliseconds since 1970, or at once where it has passed. Phones do so also when the
   * application has ended, and an Android takes up to ten minutes more; a browser forgets it when its page is closed.
   */
  plan(notification: Notification, time: number): Promise<void>;
  /** The ids of those whose time has not come. */
  planned(): Promise<string[]>;
  /** Takes one back, planned or shown. */
  cancel(id: string): Promise<void>;
  /** Takes back those that are planned, and those that are shown. */
  cancelAll(): Promise<void>;
  /**
   * Hears of those that are pressed, the one that launched the application too, and of those that come while it is in
   * front. One listener, from the start on.
   */
  subscribe(listener: (delivered: DeliveredNotification) => void): () => void;
  /** Whether messages from afar can reach us at all. */
  takesMessages: boolean;
  /** Registers the phone for messages from afar, and gives the token by which a service reaches it. */
  registerForMessages(): Promise<string>;
  /** The phone takes no more messages from afar. */
  unregisterForMessages(): Promise<void>;
  /** The phone has got another token than the one that was last given. */
  onTokenChange(listener: () => void): () => void;
}
