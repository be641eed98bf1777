import type { Clock } from './clock';
import type { Answers } from './nativeSide';

interface Trigger {
  channelId: string;
  /** Milliseconds since 1970. */
  timestamp?: number;
}
interface Channel {
  /** Without a name, it is the phone's own; null is none. */
  sound?: string | null;
  audioAttributes?: { usage: number };
}
/** As the package numbers them. Whatever else sounds is silenced with the phone. */
const ALARM = 4;

/** Plays how Android posts notifications, and keeps those whose time has not come. */
export const createNotices = (clock: Clock) => {
  const posted: string[] = [];
  const heard: string[] = [];
  const channels = new Map<string, Channel>();
  const planned = new Map<string, { title: string; timer: number }>();
  const post = (title: string, { channelId }: Trigger) => {
    posted.push(title);
    const channel = channels.get(channelId);
    if (channel?.sound !== null && channel?.audioAttributes?.usage === ALARM) heard.push(title);
  };
  const cancel = (id: string) => {
    clock.cancel(planned.get(id)?.timer ?? 0);
    planned.delete(id);
  };
  const answers: Answers = {
    ExpoNotificationChannelManager: {
      getNotificationChannelAsync: (id: string) => channels.get(id) ?? null,
      // One that is there keeps its sound.
      setNotificationChannelAsync: (id: string, channel: Channel) => {
        if (!channels.has(id)) channels.set(id, channel);
      },
    },
    ExpoNotificationScheduler: {
      scheduleNotificationAsync(id: string, { title }: { title: string }, trigger: Trigger) {
        if (!trigger.timestamp) {
          post(title, trigger);
          return;
        }
        cancel(id);
        const postPlanned = () => {
          planned.delete(id);
          post(title, trigger);
        };
        planned.set(id, { title, timer: clock.start(postPlanned, trigger.timestamp - Date.now()) });
      },
      cancelScheduledNotificationAsync: cancel,
      getAllScheduledNotificationsAsync: () => [...planned.keys()].map((identifier) => ({ identifier })),
    },
  };
  return {
    answers,
    /** The titles of those that have come. */
    posted,
    /** Of these, the ones that are heard on a silenced phone. */
    heard,
    /** The titles of those that will, also if the application ends now. */
    planned: () => [...planned.values()].map(({ title }) => title),
  };
};
