import { expect, it, vi } from 'vitest';
import { setSystemLook } from './phone';

const phone = vi.hoisted(() => ({ told: '', buttons: 'dark' }));
vi.mock('react-native', () => ({ Platform: { OS: 'android' }, Appearance: { setColorScheme: () => {} } }));
vi.mock('expo-navigation-bar', () => ({
  NavigationBar: {
    setStyle(style: string) {
      if (style !== phone.told) Object.assign(phone, { told: style, buttons: style });
    },
  },
}));

it("keeps the strip under Android's buttons dark at night, also in a window that was made anew", () => {
  setSystemLook('dark');
  expect(phone.buttons).toBe('light');
  phone.buttons = 'dark';
  setSystemLook('dark');
  expect(phone.buttons).toBe('light');
});
