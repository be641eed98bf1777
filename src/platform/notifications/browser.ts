/*
 * Shows and plans notifications with what a page has: the browser's Notification and timers. A
 * planned one waits in a map until its timer hands it to post, which moves it to the shown ones
 * and tells the listeners. Both maps go by id and live only as long as the page.
 */
import type { DeliveredNotification, Notifications, Notification as Posted } from './notifications';

/** Milliseconds; a browser's clock can't be set further ahead. */
const FURTHEST = 2 ** 31 - 1;

/**
 * An id without a timer is one whose time lies too far ahead: 30 days are 2,592,000,000 ms, more
 * than FURTHEST. It still counts as planned.
 */
const planned = new Map<string, ReturnType<typeof setTimeout> | undefined>();
const shown = new Map<string, Notification>();
const listeners = new Set<(delivered: DeliveredNotification) => void>();

const drop = (id: string) => {
  clearTimeout(planned.get(id));
  planned.delete(id);
  shown.get(id)?.close();
  shown.delete(id);
};

const post = ({ id = crypto.randomUUID(), title, message, data }: Posted) => {
  // Also takes a notification whose timer has just gone off out of the planned ones.
  drop(id);
  const posted = new Notification(title, { body: message, tag: id });
  shown.set(id, posted);
  const tell = (userInteraction: boolean) => {
    const foreground = document.visibilityState === 'visible';
    for (const listener of listeners) {
      listener({ id, message, data: { ...data, id }, userInteraction, foreground });
    }
  };
  posted.onclick = () => {
    window.focus();
    tell(true);
  };
  tell(false);
};

const hasPermission = async () => globalThis.Notification?.permission === 'granted';

const insistOnPermission = async () => {
  if (!(await hasPermission())) {
    throw new Error('The user has not allowed notifications');
  }
};

/** A browser has no channels, and takes no messages from afar for us. */
export const notifications: Notifications = {
  configure: () => {},
  hasPermission,
  async requestPermission() {
    // Nobody likes a page that asks before they have touched it, and some browsers don't let it.
    if (navigator.userActivation?.isActive) {
      await globalThis.Notification?.requestPermission();
    }
    return hasPermission();
  },
  createChannel: async () => {},
  async show(notification) {
    await insistOnPermission();
    post(notification);
  },
  // The id is settled here and passed on to post, which would otherwise make up another and leave
  // this one listed as planned.
  async plan({ id = crypto.randomUUID(), ...notification }, time) {
    await insistOnPermission();
    drop(id);
    const wait = Math.max(time - Date.now(), 0);
    planned.set(id, wait > FURTHEST ? undefined : setTimeout(() => post({ ...notification, id }), wait));
  },
  planned: async () => [...planned.keys()],
  cancel: async (id) => drop(id),
  async cancelAll() {
    // The keys are copied first, since drop deletes from both maps.
    for (const id of [...planned.keys(), ...shown.keys()]) drop(id);
  },
  subscribe(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  takesMessages: false,
  registerForMessages: async () => {
    throw new Error('A browser takes no messages from afar');
  },
  unregisterForMessages: async () => {},
  onTokenChange: () => () => {},
};
