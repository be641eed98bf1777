/*
 * Feeds Redux actions through the real event map and compares the names and parameters that come
 * out with the expected ones. Apart from the case of a posted place, the cases go through
 * `eventsOf`, which dispatches an action to the store of a fresh `Run` and then hands it to a
 * logger of its own, with the state as it stands afterwards. The actions of one case share that
 * store, so an earlier one can set up what a later event tells. The posted place is checked on the
 * phone's analytics mock instead, which the running app calls itself.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setCruisingGuideVisible } from '@/chart/camera/mapState';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { applyFilters, enableFilters } from '@/content/items/filtering/filteringState';
import { waypointCreationPlaceIconEdited } from '@/content/places/editor/editEvents';
import { setEditPlace } from '@/content/places/editPlaceState';
import { postPlace } from '@/content/places/placeOperations';
import { postBookmarksSuccess } from '@/content/publicPlaces/bookmarks/bookmarksState';
import { putPublicPlaceReviewSuccess } from '@/content/publicPlaces/publicPlacesActions';
import { getAutoRouteListRequest, setWaypoints } from '@/content/routes/autoRoute/autoRouteState';
import { setRoute } from '@/content/routes/liveRoute/liveRouteState';
import { setScreenOrientation, setSplitScreen } from '@/core/deviceState/screen';
import { setDeepLinkingParams, setIsDeferredLink } from '@/core/links/deepLinking';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getUserSuccess } from '@/core/session/authActions';
import { getDevicesSuccess } from '@/devices/registry/deviceActions';
import { changeOverlayType } from '@/features/weather/overlay/weatherOverlayState';
import { postCustomerSupportMessageSuccess } from '@/settings/support/supportActions';
import { EVENT_MAP } from './eventMap';
import type { EventParams } from './eventRow';
import { getLogAction } from './logAction';
import { appendTransientTrackingData } from './transientData';
import { REDUX_ACTIONS } from './vocabulary';

/**
 * `eventsOf` reads this when it is called, so it works inside a test but not while the tables of
 * cases are being built.
 */
let run: Run;
// A new run per test keeps the waypoints, selections and consents of one case out of the next.
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

type Event = [name: string, params: EventParams];

/** What the actions are to analytics, without what every event tells. */
const eventsOf = (actions: UnknownAction[], awaited: object = {}) => {
  const events: Event[] = [];
  // The names are taken before the first action. A common field that appears only later, such as
  // one that depends on who is signed in, would count as the event's own.
  const common = Object.keys(appendTransientTrackingData(run.state));
  // This logger is separate from the one in the running app, and its platform data is empty, so
  // nothing of the device gets into the expectations.
  const log = getLogAction(
    (name, params) => {
      // Fields go by name, not by value: a parameter that shares its name with a common one would
      // vanish here, whatever it holds.
      const own = Object.entries(params).filter(([key]) => !common.includes(key));
      events.push([name, Object.fromEntries(own)]);
    },
    EVENT_MAP,
    () => ({}),
  );
  for (const action of actions) {
    // The store must come first, because the rows expect the state after the action.
    run.store.dispatch(action);
    // The spread is shallow: a slice in `awaited` replaces the whole slice of the store for the
    // logger, and the store itself never sees it.
    log(action, { ...run.state, ...awaited });
  }
  return events;
};

/**
 * Longitude comes first, then latitude. Without the casts TypeScript would widen these to `string`
 * and `number[]`.
 */
const geometry = { type: 'Point' as const, coordinates: [10, 59] as [number, number] };
/**
 * The id is here both as a string and as a number; the events are expected to carry the string
 * '7'.
 */
const marina = {
  _id: 'm',
  name: 'Marina',
  item_type: 'PUBLIC_PLACE',
  category_id: 'Marina',
  navily_id: '7',
  navilyData: { id: 7, kind: 'port' },
  geometry,
};
/**
 * What `marina` becomes in an event: `category_id` turns into `place_category`, `item_type` into
 * `place_type`, and the `kind` 'port' into the type.
 */
const marinaParams = {
  navily_type: 'port',
  navily_id: '7',
  place_category: 'Marina',
  place_provider: 'navily',
  place_type: 'PUBLIC_PLACE',
};
/**
 * None of these fields turns up in the expected events: following this route tells of the place
 * selected before it.
 */
const route = { _id: 'r', title: 'Home', geometry: { coordinates: [geometry.coordinates] } };
/**
 * `routeName` and `params` lie on the action itself and not in a payload, which is where
 * `filterValue` and the look-up of the referrer read them. Without `params` there is simply no
 * referrer.
 */
const opened = (routeName: string, params?: object) => ({ type: 'Navigation/NAVIGATE', routeName, params });
const waypoints = [
  { id: 'a', coordinates: [10.5, 59.25] as [number, number] },
  { id: 'b', coordinates: [11, 59.5] as [number, number] },
];

// Actions without a counterpart in the events are there to show that nothing is sent. Of four
// selections, for example, two count as short presses: the one whose last argument is true and the
// one left to its defaults do not. Other actions prepare the state: the first route request tells
// of `[]`, and the second, after `setWaypoints`, of both points. Likewise the overlay type set at
// the start is still told when the root mode changes, now with the referrer 'route'. In the
// editor, color 0 wins over the 3 of the selected place, so a check for truthiness would fail
// there.
it.each<[what: string, actions: UnknownAction[], events: Event[]]>([
  [
    'a weather layer over the chart, and along what is selected',
    [
      changeOverlayType('waveandswell'),
      selectItemSuccess({ title: 'Home', geometry }),
      setMapOverlayRootMode(ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY),
    ],
    [
      ['Layer enabled', { type: 'waveandswell', category: 'WEATHER', referrer: 'chart' }],
      ['Layer enabled', { type: 'waveandswell', category: 'WEATHER', referrer: 'route' }],
    ],
  ],
  [
    'the cruising guide, by whether it shows',
    [setCruisingGuideVisible('enabled'), setCruisingGuideVisible('disabled')],
    [
      ['Cruising guide vis changed', { cruising_guide: true }],
      ['Cruising guide vis changed', { cruising_guide: false }],
    ],
  ],
  [
    'a route that is asked for, without points and with them',
    [getAutoRouteListRequest(1), setWaypoints(waypoints), getAutoRouteListRequest(2)],
    [
      ['Autoroute requested', { details: 'Route: [] D: 1.5' }],
      ['Autoroute requested', { details: 'Route: [[10.5, 59.25],[11, 59.5]] D: 1.5' }],
    ],
  ],
  [
    'only an automatic route that is followed, with where it leads',
    [setRoute(route), selectItemSuccess(marina), setRoute(route, true)],
    [['Autoroute navigate started', marinaParams]],
  ],
  [
    'a short press, by what it found',
    [
      selectItemSuccess(marina, [], [], 0, false, false),
      selectItemSuccess({ item_type: 'NEW_PLACE' }, [], [], 0, false, false),
      selectItemSuccess(marina, [], [], 0, false, true),
      selectItemSuccess(marina),
    ],
    [
      ['Short press selected', { name: 'PUBLIC_PLACE', category: 'Marina', is_enriched: 'navily' }],
      ['Short press selected', { name: 'Cursor', is_enriched: 'no' }],
    ],
  ],
  [
    'a place in the editor: the color 0 is one, no category is none',
    [
      selectItemSuccess({ ...marina, color_id: 3 }),
      setEditPlace({ colorId: 0, categoryId: '' }),
      waypointCreationPlaceIconEdited(),
    ],
    [['Place icon edited', { category: 'Marina', color: 0 }]],
  ],
  [
    'places that are kept, public ones and the user’s own as the cloud answers',
    [
      postBookmarksSuccess({ id: 'b', object_id: 'm', object_type: 'public_place', public_place: marina }),
      { type: REDUX_ACTIONS.SAVE_PLACE, payload: { _id: 'p', category_id: 'Wreck', color_id: 2 } },
    ],
    [
      ['Place saved', marinaParams],
      ['Place saved', { category: 'Wreck', color: 2, place_type: 'private' }],
    ],
  ],
  [
    'a new review and one that was changed',
    [putPublicPlaceReviewSuccess(marina, 'm'), putPublicPlaceReviewSuccess(marina, 'm', true)],
    [
      ['Review POI viewed', marinaParams],
      ['POI reviewed', marinaParams],
    ],
  ],
  [
    'links to points and public places, no others',
    [
      setDeepLinkingParams({ linkParams: { linkType: 'NEW_PLACE_SHARING' } }, 'MapWrapperScreen'),
      setDeepLinkingParams({ linkParams: { linkType: 'PUBLIC_PLACE_SHARING' } }, 'MapWrapperScreen'),
      setDeepLinkingParams({ linkParams: { linkType: 'PRIVATE_ITEM_SHARING' } }, 'MapWrapperScreen'),
      setDeepLinkingParams(undefined, 'MapWrapperScreen'),
      setIsDeferredLink(true),
    ],
    [
      ['Share New place opened', {}],
      ['Share Public place opened', {}],
    ],
  ],
  [
    'how the screen is held and shared',
    [
      setScreenOrientation('LANDSCAPE-LEFT'),
      setScreenOrientation('PORTRAIT'),
      setSplitScreen(true),
      setSplitScreen(false),
    ],
    [
      ['Device orientation changed', { is_ladscape: true, is_tablet: null }],
      ['Device orientation changed', { is_ladscape: false, is_tablet: null }],
      ['Split screen entered', { split_screen: true }],
      ['Split screen exited', { split_screen: false }],
    ],
  ],
  [
    'filters of a list, by the last one that was chosen',
    [
      enableFilters(true, 'places'),
      enableFilters(false, 'places'),
      applyFilters([], 'places'),
      applyFilters(
        ['Wreck', 'Red'].map((option) => ({ option, groupId: 'g' })),
        'places',
      ),
    ],
    [
      ['DM Manage mode entered', { data_type: 'places' }],
      ['DM Data filtered', { data_type: 'places' }],
      ['DM Data filtered', { data_type: 'places', filter_applied: 'Red' }],
    ],
  ],
  [
    'screens, with what they were opened with where that counts',
    [
      opened('WeatherPreferencesScreen', { referrer: 'settings' }),
      opened('RoutesSaveScreen'),
      opened('SearchMainScreen'),
      opened('PublicPlacesContributeNameScreen'),
      opened('AccountScreen'),
    ],
    [
      ['Weather preferences viewed', { referrer: 'settings' }],
      ['Route settings viewed', { departure_time: null }],
      ['Search viewed', {}],
      ['Public place contribute viewed', { variant: 'default' }],
    ],
  ],
])('tells of %s', (_what, actions, events) => {
  // The whole list is compared, so an extra event fails as well as a lacking one. A row that
  // throws shows up as a lacking event, since the logger catches the error. `toEqual` ignores the
  // order of parameters and treats `undefined` as absent, but `null` has to match.
  expect(eventsOf(actions)).toEqual(events);
});

it('tells of a place once the cloud has it, and only then', async () => {
  // A GET finds an empty list; any other request gets its own body back with an `_id` added. Such
  // a request needs a JSON body, or the parsing throws.
  run.answer = ({ method, body }) => [
    200,
    method === 'GET' ? [] : { ...JSON.parse(String(body)), _id: 'new' },
  ];
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(postPlace({ title: 'Cove', category_id: 'Wreck', color_id: 3 }));
  // A function, because the calls of the mock grow: it has to be read anew before and after the
  // phone goes online.
  const saved = () =>
    run.phone.productAnalytics.track.mock.calls
      .filter(([name]) => name === 'Place saved')
      .map(([, params]) => params);
  // Dispatching the place is not enough for an event; the answer of the cloud is still to come.
  expect(saved()).toEqual([]);
  run.phone.setOnline(true);
  // Moves the fake clock and lets pending promises run, so that the request and its answer get
  // through.
  await vi.advanceTimersByTimeAsync(1);
  // The common parameters are still in these calls, hence a partial match. The array must still
  // have exactly one entry, so a second event would fail.
  expect(saved()).toMatchObject([{ category: 'Wreck', color: 3, place_type: 'private' }]);
});

it('tells who asks for support only with consent', () => {
  const who = { first_name: 'Ada', email: 'ada@example.com', longitude: 10, latitude: 59 };
  // The payload holds the message and the position besides the person, and those are withheld
  // without consent too.
  const request = postCustomerSupportMessageSuccess('charts', 'Where am I?', who, { position: [10, 59] });
  const user = (hasAnalyticsConsent: boolean) =>
    getUserSuccess({ _id: 'me', user_settings: { userConsentData: { hasAnalyticsConsent } } });
  // Signing in comes first, as the consent is read from the state. Taking the last event leaves
  // out whatever the sign-in itself might send.
  const sent = (consents: boolean) => eventsOf([user(consents), request]).at(-1);

  expect(sent(false)).toEqual(['CS request sent', { category: 'charts' }]);
  // With consent the payload goes out whole, not just the category.
  expect(sent(true)).toEqual(['CS request sent', request.payload]);
});

describe('devices', () => {
  const helm = {
    _id: 'd',
    local_id: 'd',
    device_type_id: 'chartplotter-generic',
    device_software_version: '2.1',
    serial_number: '257',
    // The number 257 of the model 42.
    properties: { type: 'mfd', brand: 'Caldrin', model: 'QZR', deviceId: 'AioAAQEAAA==' },
  };
  // Takes over the serial number and the properties of `helm` unless a test replaces them.
  const motor = { ...helm, _id: 't', local_id: 't', device_type_id: 'brivel-pellar-trolling' };

  it('are described as long as they are registered', () => {
    // The `id` is the serial number of `helm`, not its `_id`; that is how brand, model and
    // installed version are found.
    const start = { type: 'SOFTWARE_UPDATE/START', payload: { id: '257', version: '3.0' } };
    // No registered device has this id. The event must still go out, with the reason but without a
    // description.
    const cancel = { type: 'SOFTWARE_UPDATE/CANCEL', payload: { id: 'gone', reason: '' } };
    expect(eventsOf([getDevicesSuccess([helm]), start, cancel])).toEqual([
      [
        'VYX SW update started',
        { model: 'QZR', brand: 'Caldrin', device_software_version: '2.1', id: '257', version: '3.0' },
      ],
      ['VYX SW update cancelled', { reason: '' }],
    ]);
  });

  it('are counted with their documents where help is sought', () => {
    // The new `properties` replace the old ones entirely, so this motor has no brand or model and
    // is listed by its type, 'trolling'.
    const devices = [helm, { ...motor, properties: { type: 'trolling' } }];
    // Names and documents run in the same order, and a kind of document that a device lacks is
    // left out of its entry.
    expect(eventsOf([getDevicesSuccess(devices), opened('ContentDashboardScreen')])).toEqual([
      [
        'CD viewed',
        {
          devices: ['Strait7', 'trolling'],
          documents: [
            {
              devices_documentation_user_manuals: 'STRAIT_UM_EN.pdf',
              devices_documentation_installation: 'STRAIT_IM_EN.pdf',
              devices_documentation_quick_guide: 'STRAIT_QG_EN.pdf',
            },
            { devices_documentation_installation: 'PELLAR_IM_EN.pdf' },
          ],
        },
      ],
    ]);
  });

  it('are added under the eyes of analytics, but not their passwords', () => {
    // Stands in for the slices that the pairing flows would fill, so no flow has to be played
    // through. The logger gets it with each of the four actions.
    const awaited = {
      addConnectedDevice: { connectionFlowId: 'qr', deviceType: 'mfd', cancelReason: 'QR code scan failed' },
      trollingMotor: {
        newTrollingMotor: { success: true, device: { serialNumber: '9', firmwareVersion: '1.4' } },
      },
    };
    // No device is registered in this test, so the expected serial number 257 has to come out of
    // the `device_id`.
    const registered = opened('MfdRegistrationSuccessScreen', {
      device_id: helm.properties.deviceId,
      details: { ssid: 'Helm', passphrase: 'aye-aye' },
    });
    const actions = [
      { type: 'ADD_CONNECTED_DEVICE/CANCEL' },
      registered,
      opened('TrollingMotorRegisterSuccessScreen'),
      { type: 'CONNECTED_DEVICES/POST_DEVICE_FAILURE', payload: { error: new TypeError('No answer') } },
    ];
    // The network name in `details` stays while the passphrase must not come through. The error is
    // told as text, 'TypeError: No answer', rather than as an object.
    expect(eventsOf(actions, awaited)).toEqual([
      [
        'Add Device details failed',
        {
          add_connected_device_flow: 'qr',
          add_connected_device_type: 'mfd',
          add_connected_device_cancel_reason: 'QR code scan failed',
        },
      ],
      [
        'Add Device register succeeded',
        {
          add_connected_device_type: 'mfd',
          device_id: helm.properties.deviceId,
          details: { ssid: 'Helm', passphrase: '' },
          serial_number: '257',
        },
      ],
      [
        'TM add succeeded',
        {
          type: 'trolling',
          serial_number: '9',
          device_software_version: '1.4',
          connection_type: 'ble',
          device_type_id: 'brivel-pellar-trolling',
        },
      ],
      ['TM post failed', { postError: 'TypeError: No answer' }],
    ]);
  });
});
