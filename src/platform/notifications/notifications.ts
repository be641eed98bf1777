interface NotificationChannel {
  id: string;
  name: string;
  description: string;
  playSound: boolean;
  vibrate: boolean;
}

export interface Notification {
  title: string;
  message: string;
  /** Where Android files it. */
  channel: string;
  /** A newer one with the same id takes its place. Without one, the system gives it one. */
  id?: string;
  /** Comes back when it is delivered, together with the id. */
  data?: Record<string, unknown>;
  /** Milliseconds since 1970; one in the past is posted at once, as one without a time is. */
  time?: number;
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
  /** Makes it unless it is there. Only Android has channels. */
  createChannel(channel: NotificationChannel): Promise<void>;
  /** Posts one, also while the application is in front. A browser forgets those of later when its page is closed. */
  show(notification: Notification): Promise<void>;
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
