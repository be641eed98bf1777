import { expect, it, vi } from 'vitest';
import { backgroundWork } from './android';

/** The service as scripts find it that were started anew while it went on. */
const service = vi.hoisted(() => {
  vi.useFakeTimers();
  return { notice: 'backgroundWork' as string | undefined, tasks: 0 };
});
vi.mock('expo', () => ({ requireNativeModule: () => ({}) }));
vi.mock('expo-location', () => ({ getForegroundPermissionsAsync: async () => ({ granted: true }) }));
vi.mock('react-native-notify-kit', () => ({
  AndroidForegroundServiceType: {},
  AndroidImportance: {},
  EventType: {},
  default: {
    onForegroundEvent() {},
    onBackgroundEvent() {},
    registerForegroundService() {},
    createChannel: async () => {},
    getDisplayedNotifications: async () => (service.notice ? [{ id: service.notice }] : []),
    async displayNotification({ id }: { id: string }) {
      // Only a new service begins a task, for which timers run in the background.
      if (!service.notice) service.tasks += 1;
      service.notice = id;
    },
    async stopForegroundService() {
      service.notice = undefined;
    },
  },
}));

it('ends the service that an earlier run has left, before it begins its own', async () => {
  const shown = backgroundWork.show('position', { title: 'Anchor alarm active', text: '' });
  await vi.advanceTimersByTimeAsync(1000);
  await shown;
  expect(service).toEqual({ notice: 'backgroundWork', tasks: 1 });
});
