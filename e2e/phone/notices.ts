import type { Clock } from './clock';
import type { Answers } from './nativeSide';

interface Trigger {
  type: string;
  /** Milliseconds since 1970. */
  timestamp?: number;
}

/** Plays how Android posts notifications, and keeps those whose time has not come. */
export const createNotices = (clock: Clock) => {
  const posted: string[] = [];
  const planned = new Map<string, { title: string; timer: number }>();
  const cancel = (id: string) => {
    clock.cancel(planned.get(id)?.timer ?? 0);
    planned.delete(id);
  };
  const answers: Answers = {
    ExpoNotificationScheduler: {
      scheduleNotificationAsync(id: string, { title }: { title: string }, trigger: Trigger | null) {
        if (!trigger?.timestamp) {
          posted.push(title);
          return;
        }
        cancel(id);
        const post = () => {
          planned.delete(id);
          posted.push(title);
        };
        planned.set(id, { title, timer: clock.start(post, trigger.timestamp - Date.now()) });
      },
      cancelScheduledNotificationAsync: cancel,
      getAllScheduledNotificationsAsync: () => [...planned.keys()].map((identifier) => ({ identifier })),
    },
  };
  return {
    answers,
    /** The titles of those that have come. */
    posted,
    /** The titles of those that will, also if the application ends now. */
    planned: () => [...planned.values()].map(({ title }) => title),
  };
};
