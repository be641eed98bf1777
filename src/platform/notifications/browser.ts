import type { Notifications } from './notifications';

/** A browser lets a page ask only after a press, and has no channels. */
export const notifications: Notifications = {
  configure: async () => {},
  createChannel: async () => false,
  async show({ title, message }) {
    if (globalThis.Notification?.permission !== 'granted') {
      throw new Error('The user has not allowed notifications');
    }
    new Notification(title, { body: message });
  },
  cancelAll: async () => {},
  unregisterForMessages: async () => {},
};
