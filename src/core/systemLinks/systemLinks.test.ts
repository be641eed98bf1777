import { afterEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { openIPhoneSettings, openUrl, openWifiSettings } from './systemLinks';
import { getURLParamValue } from './webLocation';

let run: Run;
afterEach(() => run?.end());

it('reports an address that nothing can open, and opens nothing', async () => {
  run = await Run.start();
  const { links, telemetry } = run.phone.platform;
  vi.mocked(links.canOpen).mockResolvedValue(false);
  await openUrl('odd:address');
  expect(links.open).not.toHaveBeenCalled();
  expect(String(vi.mocked(telemetry.crashReporter.captureException).mock.calls)).toContain(
    'Linking: URL not supported',
  );
});

it.each([
  ['ios', 'app-settings:', undefined],
  ['android', undefined, 'android.settings.panel.action.WIFI'],
] as const)('leads to the Wi-Fi settings on %s as far as the system allows', async (os, address, panel) => {
  run = await Run.start({
    prepare: ({ scripted }) => {
      scripted.os = os;
    },
  });
  await openWifiSettings();
  const { links } = run.phone.platform;
  expect(vi.mocked(links.open).mock.calls[0]?.[0]).toBe(address);
  expect(vi.mocked(links.openAndroidPanel).mock.calls[0]?.[0]).toBe(panel);
});

it("opens a page of an iPhone's settings without asking, and the application's own where that fails", async () => {
  run = await Run.start();
  const { links } = run.phone.platform;
  vi.mocked(links.canOpen).mockImplementation(async (address) => address === 'app-settings:');
  await openIPhoneSettings('App-Prefs:root=Bluetooth');
  vi.mocked(links.open).mockRejectedValueOnce(new Error('No such page'));
  await openIPhoneSettings('App-Prefs:root=Location');
  expect(vi.mocked(links.open).mock.calls.flat()).toEqual([
    'App-Prefs:root=Bluetooth',
    'App-Prefs:root=Location',
    'app-settings:',
  ]);
});

it('finds the value of a parameter in any case', () => {
  const web = { location: { hostname: 'h', href: 'https://h/?A=1&Name=two+Words%21#x' } };
  expect(getURLParamValue(web, 'name')).toBe('two words!');
  expect(getURLParamValue(web, 'b')).toBe('');
});
