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
    // It answers before the service has ended, with whatever began meanwhile.
    async stopForegroundService() {
      setTimeout(() => {
        service.notice = undefined;
      }, 900);
    },
  },
}));

it('ends the service that an earlier run has left, before it begins its own', async () => {
  const shown = backgroundWork.show('position', { title: 'Anchor alarm active', text: '' });
  await vi.advanceTimersByTimeAsync(1000);
  await shown;
  expect(service).toEqual({ notice: 'backgroundWork', tasks: 1 });
});

it('lets a notice that follows at once stay, while the service of the last one ends', async () => {
  vi.useFakeTimers();
  await backgroundWork.show('download', { title: 'Downloading', text: '' });
  const changed = [
    backgroundWork.end('position'),
    backgroundWork.end('download'),
    backgroundWork.show('position', { title: 'Anchor alarm active', text: '' }),
  ];
  await vi.advanceTimersByTimeAsync(3000);
  await Promise.all(changed);
  expect(service).toEqual({ notice: 'backgroundWork', tasks: 2 });
});
