import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { goAboard } from '@/app/testing/goAboard';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { registerScreens } from '@/core/navigation/builtScreens';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import { loginSuccess } from '@/core/session/authActions';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { isSystemReportDownloadAllComplete } from '../report';
import { deleteReport, openReport } from '../reportOperations';
import { getCurrentSystemReport, getSystemReports } from '../reportsState';
import NewTarqAddNetworkConnectScreen from './NewTarqAddNetworkConnectScreen';
import NewTarqAddNetworkManualScreen from './NewTarqAddNetworkManualScreen';
import NewTarqHomeScreen from './NewTarqHomeScreen';
import NewTarqNetworkSelectionScreen from './NewTarqNetworkSelectionScreen';
import NewTarqReportDownloadScreen from './NewTarqReportDownloadScreen';
import NewTarqScanningDevicesScreen from './NewTarqScanningDevicesScreen';
import NewTarqSendingReportScreen from './NewTarqSendingReportScreen';

const Stack = createNativeStackNavigator();
const SCREENS: Record<string, ComponentType> = {
  MapWrapperScreen: () => null,
  NewTarqAddNetworkConnectScreen,
  NewTarqAddNetworkManualScreen,
  NewTarqHomeScreen,
  NewTarqNetworkSelectionScreen,
  NewTarqReportDownloadScreen,
  NewTarqScanningDevicesScreen,
  NewTarqSendingReportScreen,
};

let run: Run;
let boat: BoatNetwork;
let phone: ReturnType<BoatNetwork['phone']>;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  boat = goAboard(run);
  phone = boat.phone('skerry');
  run.phone.scripted.systemVersion = 9;
  run.phone.scripted.isEmulator = true;
  registerScreens(Object.keys(SCREENS));
  drawOnPhone(
    run,
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator>
        {Object.entries(SCREENS).map(([name, component]) => (
          <Stack.Screen key={name} name={name} component={component} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await later();
  act(() => navigationUtils.navigate('NewTarqHomeScreen'));
  await later();
});
afterEach(() => run.end());

const later = (milliseconds = 600) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const route = () => navigationUtils.getCurrentRoute();
const press = async (name: string | RegExp) => {
  fireEvent.click(screen.getAllByRole('button', { name }).at(-1)!);
  await later();
};
const answer = async (button: string) => {
  act(() =>
    run.phone.alerts
      .at(-1)
      ?.buttons?.find(({ text }) => text === button)
      ?.onPress?.(),
  );
  await later();
};

it('leads over the Wi-Fi of a code to a report of the unit there', async () => {
  await press('GET STARTED');
  await press('Add other network');
  await press('Scan the Wi-Fi QR code');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'WIFI:T:WPA;S:Helm-21;P:starboard;;' } });
  await press('OK');
  // The unit opens its Wi-Fi only now.
  await later(10_500);
  expect(run.phone.alerts.at(-1)?.message).toContain('Helm-21');
  boat.change('helm', { hasHotspot: true });
  await answer('Retry');
  await later(10_000);
  expect([phone.joined, route()]).toEqual(['Helm-21', 'NewTarqScanningDevicesScreen']);

  await press('Continue');
  expect(route()).toBe('NewTarqReportDownloadScreen');
  await press('Continue');
  expect(run.phone.alerts.at(-1)?.title).toBe('Are you sure?');
  await answer('Submit');
  expect(screen.queryByText('System report saved')).toBeTruthy();
  expect(getCurrentSystemReport(run.state)).toMatchObject({
    title: 'Helm-21',
    tarqs: [{ size: expect.any(Number) }],
  });
  act(() => {
    run.store.dispatch(setConnection({ isConnected: true, isInternetReachable: true }));
  });
  await later();
  expect(screen.queryByText('System report sent')).toBeTruthy();
  await press('Close');
  expect(route()).toBe('NewTarqHomeScreen');
  expect(screen.queryByText(/^SENT \d+ \w+$/)).toBeTruthy();
});

it('makes reports on a Wi-Fi whose name the phone keeps to itself, the next one after the first has been sent', async () => {
  vi.spyOn(run.phone.platform.wifi, 'currentName').mockRejectedValue(
    new Error('No name without the location'),
  );
  const collect = async () => {
    await press('GET STARTED');
    await press(/^Continue with the active boat network/);
    await later(5000);
    await press('Continue');
  };
  await collect();
  expect(getCurrentSystemReport(run.state)).toMatchObject({ title: 'System Report', tarqs: [{}, {}] });
  expect(screen.queryAllByText('Try again')).toEqual([]);
  await press('Back');

  // The units are asked for one file at a time.
  await collect();
  expect(run.phone.alerts.at(-1)?.title).toBe('The report could not be downloaded');
  expect(screen.getAllByText('Try again')).toHaveLength(2);
  await act(() => run.store.dispatch(deleteReport(getSystemReports(run.state)[0]!)));
  for (const again of screen.getAllByText('Try again')) fireEvent.click(again);
  await later();
  expect(screen.queryAllByText('Try again')).toEqual([]);
  expect(isSystemReportDownloadAllComplete(getCurrentSystemReport(run.state)!)).toBe(true);
});

it('goes on with a report once its user has joined the network of the boat by hand', async () => {
  await press('GET STARTED');
  await press(/^Skjærgård/);
  await later(5000);
  boat.change('helm', { breaksOff: true });
  await press('Continue');
  expect(screen.queryAllByText('Download failed')).toHaveLength(1);
  boat.change('helm', { breaksOff: false, hasHotspot: true });
  await phone.wifi.join({ name: 'Helm-21', passphrase: 'starboard' });
  await press('Back');
  await act(() => run.store.dispatch(openReport(getCurrentSystemReport(run.state)!)));
  await later();
  const returnFromSettings = async () => {
    act(() => run.phone.heard.appState.tell(false));
    expect(screen.queryByText('Checking your network')).toBeTruthy();
    act(() => run.phone.heard.appState.tell(true));
    await later();
  };
  await returnFromSettings();
  expect(screen.queryByText('Can not connect to expected ssid Skjærgård')).toBeTruthy();
  boat.change('helm', { hasHotspot: false });
  await phone.wifi.join({ name: 'Skjærgård', passphrase: 'fair-winds' });
  await returnFromSettings();
  expect(screen.queryByText('Connected to "Skjærgård"')).toBeTruthy();
  await press('Scan again');
  await later();
  expect(route()).toBe('NewTarqReportDownloadScreen');
  expect(isSystemReportDownloadAllComplete(getCurrentSystemReport(run.state)!)).toBe(true);
});

it('goes back to the list when the report that it shows is gone', async () => {
  act(() => navigationUtils.navigate('NewTarqSendingReportScreen'));
  await later();
  expect(route()).toBe('NewTarqHomeScreen');
});
