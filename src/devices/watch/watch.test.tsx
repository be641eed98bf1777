/*
 * Takes the watch's screens and operations through whole searches on a simulated boat. The tests
 * change the hub and the watch as units of that boat, and set what the phone hears announced; they
 * read the outcome from the screen, the store, the alerts and the displays that the watch itself
 * holds. Much of it hangs on time: a search lasts about two seconds, or twelve when a hub never
 * resolves, and the waits are chosen to look in before and after those moments.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { NearbyService } from '@/platform/nearbyServices/nearbyServices';
import { getModalParams } from '@/ui/modals/modalsState';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { hub } from '../../../simulators/boat/units/hub';
import { watch } from '../../../simulators/boat/units/watch';
import AddDeviceListScreen from '../adding/choosing/AddDeviceListScreen';
import { DEVICE_TYPE_APPLE_WATCH, DOVRAK_BRAND } from '../device/vocabulary';
import DevicePageScreen from '../pages/devicePage/DevicePageScreen';
import { getDevicesSuccess } from '../registry/deviceActions';
import { select } from '../registry/managedDeviceState';
import { device } from '../registry/testing/deviceCloud';
import { isScanningForRovaneDevices } from './scanState';
import AppleWatchDeviceInfoScreen from './screens/AppleWatchDeviceInfoScreen';
import ConnectWatchToRovanePrimerScreen from './screens/ConnectWatchToRovanePrimerScreen';
import ConnectWatchToRovaneSuccessScreen from './screens/ConnectWatchToRovaneSuccessScreen';
import ScanningForRovaneScreen from './screens/ScanningForRovaneScreen';
import { connectWatch } from './watchOperations';
import { getConnectedRovaneDevices } from './watchState';

const SCREENS = {
  AddDeviceListScreen,
  AppleWatchDeviceInfoScreen,
  ConnectWatchToRovanePrimerScreen,
  ScanningForRovaneScreen,
  ConnectWatchToRovaneSuccessScreen,
};
const HUB = '192.168.0.20';
const identity = { version: '1', language: 'en', serialNumber: 'H-1' };

/** What hubs announce; without an address, one that never tells it. */
type Announced = Pick<NearbyService, 'name'> & Partial<NearbyService>;
/**
 * Read when browsing begins, so a new list counts for the next search but not for one that is
 * under way.
 */
let announced: Announced[];
let boat: BoatNetwork;
let run: Run;

/**
 * Needs both the boat and the run, and has to be repeated after a restart, which gives another
 * run.
 */
const goAboard = () => {
  const phone = boat.phone('skerry');
  phone.nearbyServices.browse = (_type, { onFound, onResolved }) => {
    for (const { name, addresses, port = 8080 } of announced) {
      onFound(name);
      // Without addresses a hub is found but never resolved, and that keeps the search waiting.
      if (addresses) onResolved({ name, addresses, port, txt: {} });
    }
    return () => {};
  };
  phone.wifi.subnet = async () => ({ address: '192.168.0.5', subnetMask: '255.255.255.0' });
  run.phone.goAboard(phone);
};

beforeEach(async () => {
  boat = new BoatNetwork();
  boat.add(
    hub({
      id: 'hub',
      address: HUB,
      model: 'Hub',
      brand: DOVRAK_BRAND,
      hotspot: { name: 'Displays', passphrase: 'telltale' },
      details: { ...identity, name: 'Helm' },
    }),
    watch({ id: 'watch', address: '127.0.0.27', details: { ...identity, name: 'Watch' } }),
  );
  announced = [{ name: 'Helm', addresses: [HUB] }];
  run = await Run.start();
  goAboard();
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const sees = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const press = async (name: string, milliseconds = 500) => {
  fireEvent.click(screen.getAllByRole('button', { name }).at(-1)!);
  await settle(milliseconds);
};
/**
 * What the watch itself holds, as opposed to what the store remembers of it; an empty text while
 * it has no hubs.
 */
const shows = () => boat.units.find(({ id }) => id === 'watch')?.details?.displays;
const open = async (name: keyof typeof SCREENS) => {
  act(() => navigationUtils.navigate(name));
  await settle(500);
};
/** From the choice of what to add to the end of the search, which takes two seconds where all hubs are known. */
const link = async (milliseconds = 3000) => {
  await press('Sardel watch');
  await press('Continue');
  await settle(milliseconds);
};
const openWatchPage = async () => {
  await open('AppleWatchDeviceInfoScreen');
  return [sees('Helm'), sees('Paired with the Sardel devices on Skjærgård')];
};

it('hands the watch a hub by its address on the network of the phone, and remembers it', async () => {
  const addresses = ['fe80::1', '10.0.0.7', HUB];
  announced = [
    { name: 'Helm display', addresses },
    { name: 'Helm', addresses },
  ];
  const http = vi.spyOn(run.phone.platform, 'http');
  const send = vi.spyOn(run.phone.platform.watchLink, 'send');
  await showScreens(run, SCREENS);
  await link();
  // Two services are announced, yet there are only three requests: both lead to the same address,
  // which is asked once.
  expect(http.mock.calls.map(([address]) => address)).toEqual(
    ['display', 'instruments', 'device'].map((name) => `http://${HUB}:8080/api/v1/settings/${name}`),
  );
  expect(send.mock.calls).toEqual([
    [
      {
        messageId: expect.stringMatching(/^[\da-f]{8}-[\da-f]{4}-4/),
        rovanes: [
          {
            serial_number: 'H-1',
            name: 'Helm',
            ip: HUB,
            port: 8080,
            backlight: 80,
            night_mode: false,
            current_dashboard: 0,
            number_of_dashboards: 4,
            switch_dashboard_available: true,
            enumerate_dashboards: true,
          },
        ],
      },
    ],
  ]);
  expect([shows(), sees(/3 of 3/)]).toEqual(['Helm', true]);
  await press('Close');
  expect(navigationUtils.getCurrentRoute()).toBe('AddDeviceListScreen');

  // The old screens have to go first, or their texts could be taken for those of the new run.
  cleanup();
  run = await run.restart();
  goAboard();
  await showScreens(run, SCREENS);
  // No search has been made in this run, so the hub and the network name can only come from what
  // was kept over the restart.
  expect(await openWatchPage()).toEqual([true, true]);
});

it('waits twelve seconds for a hub that never tells its address, and links the others', async () => {
  announced.push({ name: 'Mast' });
  await showScreens(run, SCREENS);
  await link(10_000);
  // About 10.5 seconds after Continue the search still waits for Mast, and Helm has not been
  // handed over ahead of it. Three more seconds bring it past twelve.
  expect([sees('Searching for Sardel devices on Skjærgård'), shows()]).toEqual([true, '']);
  await settle(3000);
  expect([sees(/3 of 3/), shows()]).toEqual([true, 'Helm']);
});

it('says on which network there is no hub', async () => {
  announced = [];
  await showScreens(run, SCREENS);
  await link(1000);
  // Some 1.5 seconds after Continue the search is not over yet; the next second takes it past the
  // two that it lasts.
  expect(sees(/No Sardel/)).toBe(false);
  await settle(1000);
  expect(sees('No Sardel device found on Skjærgård')).toBe(true);
  // Off the Wi-Fi, findNetwork gives an empty text. The retry then fails without any scan, and the
  // screen asks for a Wi-Fi instead of naming one.
  boat.phone('skerry').joined = undefined;
  await press('Retry');
  expect(sees(/^Your phone does not seem to be on a Wi-Fi/)).toBe(true);
  await press('Cancel');
  await press('Continue');
  // The primer checks the network as well: it alerts and stays, so the search screen is not
  // opened.
  expect(run.phone.alerts.at(-1)?.message).toContain('does not seem to be on a Wi-Fi');
  expect(navigationUtils.getCurrentRoute()).toBe('ConnectWatchToRovanePrimerScreen');
});

it('leaves the watch with the hubs that it has when a new search fails', async () => {
  await showScreens(run, SCREENS);
  await link();
  await press('Close');

  // The hub is found and answers under its new name, but the watch refuses the message. The store
  // is only written after the watch has taken the hubs, so both keep Helm.
  boat.change('watch', { refuses: true });
  boat.change('hub', { name: 'Mast' });
  announced = [{ name: 'Mast', addresses: [HUB] }];
  await link();
  expect(run.phone.alerts).toMatchObject([
    { title: 'Watch App Error', message: 'sendMessage replay REFUSED, please retry' },
  ]);
  expect(sees(/No Sardel device found/)).toBe(true);

  boat.change('watch', { refuses: false });
  // Now the hub is announced but gives no answer, so nothing is sent to the watch. That failure
  // arises outside withWatch, which is why the number of alerts stays at one.
  boat.change('hub', { isSilent: true });
  await press('Retry', 3000);
  await settle(5000);
  expect([sees(/No Sardel device found/), shows(), run.phone.alerts.length]).toEqual([true, 'Helm', 1]);
  expect(await openWatchPage()).toEqual([true, true]);
});

it('searches anew when a search that was begun elsewhere has ended', async () => {
  announced = [];
  await showScreens(run, SCREENS);
  // This search has read the empty list by the time that the list is changed below, so it must end
  // without a hub.
  act(() => void run.store.dispatch(connectWatch()));
  await settle();
  await open('ScanningForRovaneScreen');
  announced = [{ name: 'Helm', addresses: [HUB] }];
  await settle(2000);
  // The first search has failed by now. The state says scanning because the screen, which held
  // back until then, has begun its own.
  expect([shows(), isScanningForRovaneDevices(run.state)]).toEqual(['', true]);
  await settle(2000);
  expect([shows(), sees(/3 of 3/)]).toEqual(['Helm', true]);
});

it('searches once for a user who went back and came again', async () => {
  await showScreens(run, SCREENS);
  await press('Sardel watch');
  await press('Continue');
  // Leaving the screen does not stop its search. The second visit finds that one still running and
  // waits for it, and its success opens the next screen.
  act(() => navigationUtils.goBack());
  await settle(500);
  await press('Continue', 2000);
  await press('Close', 4000);
  // Four seconds after closing, a second search would have ended too and brought the success
  // screen back.
  expect([navigationUtils.getCurrentRoute(), shows()]).toEqual(['AddDeviceListScreen', 'Helm']);
});

it('links the hubs from the page of the device too, and says there what is in the way', async () => {
  run.store.dispatch(
    getDevicesSuccess([{ ...device('w', 'Wrist'), device_type_id: DEVICE_TYPE_APPLE_WATCH }]),
  );
  run.store.dispatch(select('w'));
  await showScreens(run, { DevicePageScreen });
  const phone = boat.phone('skerry');
  const { joined } = phone;
  phone.joined = undefined;
  await press('Connect');
  phone.joined = joined;
  // The hub is still announced, as browsing is simulated apart from the units, but it cannot be
  // reached. The search therefore finds a service and fails only when asking it.
  boat.change('hub', { isAway: true });
  await press('Connect', 8000);
  // The hub is still away as well, but withWatch checks the watch before any hub is asked. So the
  // watch is what the user hears about, and connectWatch adds no second alert.
  boat.change('watch', { hasApp: false });
  await press('Connect', 3000);
  expect(run.phone.alerts).toMatchObject([
    { message: expect.stringContaining('does not seem to be on a Wi-Fi') },
    { title: 'No Sardel device found on Skjærgård' },
    { title: 'Watch App Error', message: 'No watch paired, please retry' },
  ]);

  boat.change('watch', { hasApp: true });
  boat.change('hub', { isAway: false });
  await press('Connect', 3000);
  expect([shows(), run.phone.alerts.length]).toEqual(['Helm', 3]);
});

it('tells how the watch is set up, and sees when that is done', async () => {
  boat.change('watch', { hasApp: false });
  await showScreens(run, SCREENS);
  await press('Sardel watch');
  // Without the application on the watch, the choice opens an explanation instead of the primer.
  expect(getModalParams(run.state)).toMatchObject({
    title: 'add_device_screens.initial_screen.connect_watch',
  });
  // The user leaves the application, sets up the watch and returns. Coming back makes the screen
  // ask for the watch again, with no need to open it anew.
  act(() => run.phone.heard.appState.tell(false));
  boat.change('watch', { hasApp: true });
  act(() => run.phone.heard.appState.tell(true));
  await settle();
  await press('Sardel watch');
  expect(navigationUtils.getCurrentRoute()).toBe('ConnectWatchToRovanePrimerScreen');
});

it('leaves the hubs for a watch that is out of reach, and takes them away only from one that answers', async () => {
  boat.change('watch', { isAway: true });
  await showScreens(run, SCREENS);
  await link(5000);
  // A watch that is away still counts as linked: the hubs are left for it, and reach it below
  // without another search.
  expect([sees(/3 of 3/), shows()]).toEqual([true, '']);
  boat.change('watch', { isAway: false });
  expect(shows()).toBe('Helm');

  boat.change('watch', { isSilent: true });
  await openWatchPage();
  // Long enough for the phone to give up on the answer. The hubs are forgotten only after the
  // watch has confirmed, so here they stay in the store.
  await press('Remove device', 11_000);
  expect([run.phone.alerts.at(-1)?.message, getConnectedRovaneDevices(run.state)]).toMatchObject([
    'The watch does not answer, please retry',
    [{ name: 'Helm', ipAddress: HUB, port: 8080, serial_number: 'H-1' }],
  ]);
  boat.change('watch', { isSilent: false });
  await openWatchPage();
  await press('Remove device');
  expect([shows(), getConnectedRovaneDevices(run.state)]).toEqual(['', []]);
  // Removing the hubs clears their list but not the name of their network.
  expect(run.state.appleWatch.rovaneNetworkName).toBe('Skjærgård');
});
