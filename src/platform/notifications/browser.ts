import type { Notifications } from './notifications';

/** A browser lets a page ask only after a press, and has no channels. */
export const notifications: Notifications = {
  configure: async () => {},
  createChannel: async () => false,
  cancelAll: async () => {},
  unregisterForMessages: async () => {},
};
