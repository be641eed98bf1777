import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { askInNewWindow, showAlert } from './phone';

interface Shown {
  message: string;
  buttons: { text: string; onPress?: () => void }[];
  onDismiss?: () => void;
}
const phone = vi.hoisted(() => ({
  OS: 'android',
  currentState: 'active',
  hear: (_state: string) => {},
  /** The last one lies on top. */
  shown: [] as Shown[],
}));
// As the native sides do it: Android closes the open question for the next one, an iPhone puts it over it, and what is
// asked without a window in front appears nowhere.
vi.mock('react-native', () => ({
  Platform: phone,
  AppState: {
    get currentState() {
      return phone.currentState;
    },
    addEventListener: (_name: string, listener: typeof phone.hear) => {
      phone.hear = listener;
    },
  },
  Alert: {
    alert(_title: string, message: string, buttons: Shown['buttons'], { onDismiss }: Partial<Shown>) {
      if (phone.currentState !== 'active') return;
      const closed = phone.OS === 'android' ? phone.shown.splice(0) : [];
      phone.shown.push({ message, buttons, ...(phone.OS === 'android' && { onDismiss }) });
      for (const old of closed) old.onDismiss?.();
    },
  },
}));

const go = (state: string) => {
  phone.currentState = state;
  phone.hear(state);
};
/** Its dialog goes with it, and Android tells of that as of every other end. */
const closeWindow = () => {
  for (const { onDismiss } of phone.shown.splice(0)) onDismiss?.();
};
const seen = () => phone.shown.map(({ message }) => message);
const answer = async () => {
  phone.shown.pop()?.buttons[0]?.onPress?.();
  await Promise.resolve();
};
const ask = (message: string) => {
  const heard = vi.fn();
  showAlert({
    message,
    buttons: [{ text: 'OK', onPress: () => heard('OK') }],
    onDismiss: () => heard('gone'),
  });
  return heard;
};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  go('active');
});
afterEach(() => vi.useRealTimers());

it.each(['android', 'ios'])(
  'asks one question after the other, and each until it is answered (%s)',
  async (os) => {
    phone.OS = os;
    const first = ask('First');
    const second = ask('Second');
    expect(seen()).toEqual(['First']);
    vi.setSystemTime(Date.now() + 2000);
    go('background');
    const third = ask('Third');
    go('active');
    expect(seen()).toEqual(['First']);
    await answer();
    expect(seen()).toEqual(['Second']);

    // Its window goes, and a new one comes.
    go('background');
    closeWindow();
    askInNewWindow();
    expect(seen()).toEqual([]);
    go('active');
    expect(seen()).toEqual(['Second']);
    await answer();
    await answer();
    expect(seen()).toEqual([]);
    expect([first, second, third].map(({ mock }) => mock.calls)).toEqual([[['OK']], [['OK']], [['OK']]]);
  },
);

it.each(['android', 'ios'])('asks again what was asked just as the application was left (%s)', async (os) => {
  phone.OS = os;
  phone.currentState = 'background';
  const isThere = vi.spyOn(phone, 'currentState', 'get');
  isThere.mockReturnValueOnce('active');
  const heard = ask('Can you save it?');
  isThere.mockRestore();
  expect(seen()).toEqual([]);
  phone.hear('background');
  go('active');
  expect(seen()).toEqual(['Can you save it?']);
  await answer();
  expect(heard).toHaveBeenCalledTimes(1);
});
