export interface NotificationChannel {
  id: string;
  name: string;
}

export interface Notification {
  title: string;
  message: string;
  /** Where Android files it. */
  channel: string;
}

export interface Notifications {
  /** Asks for permission where the system wants that at the start; elsewhere the first notification does. */
  configure(): Promise<void>;
  /** Answers whether the channel was made; false when it was there. Only Android has channels. */
  createChannel(channel: NotificationChannel): Promise<boolean>;
  /** Posts one at once, also while the application is in front. */
  show(notification: Notification): Promise<void>;
  /** Takes back those that are planned, and those that are shown. */
  cancelAll(): Promise<void>;
  /** The phone takes no more messages from afar. */
  unregisterForMessages(): Promise<void>;
}
