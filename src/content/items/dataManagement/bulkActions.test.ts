import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getSelectedItems } from '@/chart/selection/selectionSelectors';
import type { Item } from '@/core/items/item';
import { saveUserTokens } from '@/core/rest/userTokens';
import { logoutSuccess } from '@/core/session/authActions';
import { getSnackbar } from '@/ui/popups/popupsState';
import { postPlace } from '../../places/placeOperations';
import { getPlacesSuccess } from '../../places/placesState';
import { getRoutesSuccess } from '../../routes/routesState';
import { getIsFiltersEnabled } from '../filtering/filteringState';
import type { Share } from '../shares/share';
import { getAcceptedSharesSuccess } from '../shares/sharesActions';
import { getSavedPlaces } from '../shares/sharesSelectors';
import { LISTS } from './lists';
import { type ItemsControlsActionsKey, manageItems } from './manageItems';
import { showBin } from './openedList';
import { saveHidden, tickAll, tickHidden, tickOrUntick } from './ticks';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.phone.setOnline(true);
});
afterEach(() => run.end());

const place = (id: string, more: object = {}) => ({
  _id: id,
  client_id: `client-${id}`,
  item_type: 'PLACE',
  title: id,
  flags: 2,
  geometry: { type: 'Point' as const, coordinates: [10, 59] as [number, number] },
  ...more,
});
const route = (id: string) => ({
  _id: id,
  client_id: `c-${id}`,
  item_type: 'ROUTE',
  name: id,
  deleted: true,
});
const places = () => run.state.places.places;
const told = () => getSnackbar(run.state)?.text;
const changes = () =>
  run.sent.filter(({ method, address }) => method !== 'GET' && !address.endsWith('/user'));
const bodyOf = ({ body }: SentRequest) => JSON.parse(String(body));
const pass = () => vi.advanceTimersByTimeAsync(10);

/** Lists come as they are; what is changed gets the given answer. */
const answerChanges = (answer: () => CloudAnswer | Promise<CloudAnswer>) => {
  run.answer = ({ method, address }) => {
    if (method !== 'GET') {
      return answer();
    }
    return [
      200,
      address.includes('/places') ? places() : address.includes('/routes') ? run.state.routes.routes : [],
    ];
  };
};

it('deletes binned routes for good in one request, and what the cloud deletes with them', async () => {
  const routes = [route('r1'), route('r2'), route('LOCAL-3')];
  run.store.dispatch(getRoutesSuccess(routes));
  run.store.dispatch(getPlacesSuccess([place('p1', { flags: 6 }), place('p2')]));
  let answer = (_answer: CloudAnswer) => {};
  answerChanges(() => new Promise((resolve) => (answer = resolve)));
  run.store.dispatch(manageItems('DeletePermanently', routes));
  await pass();
  expect(run.state.routes.routes).toEqual([]);
  expect(changes().map((sent) => [sent.method, sent.address, bodyOf(sent)])).toEqual([
    ['DELETE', expect.stringMatching(/v4\/bulk\/routes\?delete_permanently=true$/), ['r1', 'r2']],
  ]);
  expect(told()).toBeUndefined();
  answer([200, { deletedPlaceIds: ['p1'] }]);
  await pass();
  expect(told()).toBe('3 Routes deleted');
  expect(places().map(({ _id }) => _id)).toEqual(['p2']);
});

it('counts as deleted only what is gone: another device may have restored some', async () => {
  const binned = [place('p1', { deleted: true }), place('p2', { deleted: true })];
  run.store.dispatch(getPlacesSuccess(binned));
  const [, gone] = binned;
  await vi.advanceTimersByTimeAsync(60_000);
  run.answer = ({ method }) => [200, method === 'GET' ? [place('p1', { deleted: false }), gone] : {}];
  run.store.dispatch(manageItems('DeletePermanently', binned));
  await pass();
  expect([places().map(({ _id }) => _id), told()]).toEqual([['p1'], 'Place deleted']);
});

it('marks what the cloud has never heard of, and sends nothing', async () => {
  const local = ['LOCAL-1', 'LOCAL-2', 'LOCAL-3'].map((id) => place(id));
  run.store.dispatch(getPlacesSuccess(local));
  run.store.dispatch(manageItems('Delete', local));
  await pass();
  expect(places().map(({ deleted }) => deleted)).toEqual([true, true, true]);
  expect([changes(), told()]).toEqual([[], '3 Places moved to bin']);
});

it('lays only the change over what has become of the ticked items', async () => {
  const ticked = { ...place('LOCAL-1'), title: 'Old', client_id: 'c', groupTitle: 'O', summary: 'Near' };
  run.store.dispatch(getPlacesSuccess([place('p1', { client_id: 'c', title: 'New' }), place('p2')]));
  answerChanges(() => [200, {}]);
  run.store.dispatch(manageItems('HideInMap', [ticked]));
  await pass();
  const [sent] = changes();
  expect(sent && bodyOf(sent)).toEqual([
    { ...place('p1', { client_id: 'c', title: 'New' }), flags: 0, updated_at: expect.any(String) },
  ]);
  expect(places().map(({ title, flags }) => [title, flags])).toEqual([
    ['p2', 2],
    ['New', 0],
  ]);
  expect(told()).toBe('Place hidden');
});

it.each([
  ['refused', () => run.store.dispatch(manageItems('HideInMap', [place('p1')])), [422, {}]],
  [
    'taken after the user has left',
    () => {
      run.store.dispatch(manageItems('HideInMap', [place('p1')]));
      run.store.dispatch(logoutSuccess(undefined));
    },
    [200, {}],
  ],
] satisfies [string, () => void, CloudAnswer][])(
  'says nothing of a change that is %s',
  async (_what, change, answer) => {
    run.store.dispatch(getPlacesSuccess([place('p1')]));
    answerChanges(() => answer);
    change();
    await pass();
    expect(told()).toBeUndefined();
    expect(places().some(({ flags }) => flags === 0)).toBe(false);
  },
);

it('deletes for good what was made offline, once the cloud has it', async () => {
  run.phone.setOnline(false);
  run.store.dispatch(postPlace({ title: 'Cove' }));
  run.store.dispatch(
    manageItems(
      'Delete',
      places().map((item) => ({ ...item, item_type: 'PLACE' })),
    ),
  );
  run.store.dispatch(manageItems('DeletePermanently', places()));
  await pass();
  expect(places()).toEqual([]);
  run.answer = ({ method, body }) => [
    200,
    method === 'POST' ? { ...JSON.parse(String(body)), _id: 'p1' } : [],
  ];
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(1000);
  const last = changes().at(-1);
  expect([last?.method, last && bodyOf(last), places()]).toEqual(['DELETE', ['p1'], []]);
});

it.each<[string, ItemsControlsActionsKey[]]>([
  ['deletes at once', []],
  ['takes out first and puts back', ['RestoreDeleted', 'Delete']],
])(
  'leaves what another device has taken out of the bin of what the user %s, offline',
  async (_what, first) => {
    const binned = ['old', 'missed'].map((id) => place(id, { deleted: true }));
    run.store.dispatch(getPlacesSuccess(binned));
    run.phone.setOnline(false);
    for (const deed of [...first, 'DeletePermanently'] as const) {
      run.store.dispatch(manageItems(deed, binned));
    }
    expect(places()).toEqual([]);
    run.answer = ({ method }) => [200, method === 'GET' ? [binned[0], place('missed')] : {}];
    run.phone.setOnline(true);
    await vi.advanceTimersByTimeAsync(1000);
    const forGood = changes().filter(({ address }) => address.endsWith('delete_permanently=true'));
    expect(forGood.map(bodyOf)).toEqual([['old']]);
    expect(places().map(({ _id }) => _id)).toEqual(['missed']);
  },
);

it('takes items that have no name of their own for different ones', async () => {
  // The cloud may say so of older ones.
  const nameless: { client_id?: string } = JSON.parse('{ "client_id": null }');
  const [old, used, kept] = [
    place('old', { ...nameless, deleted: true }),
    place('used', nameless),
    place('kept', { ...nameless, deleted: true }),
  ];
  run.store.dispatch(getPlacesSuccess([old, used, kept]));
  answerChanges(() => [200, {}]);
  run.store.dispatch(manageItems('DeletePermanently', [old, used]));
  await pass();
  expect(changes().map(bodyOf)).toEqual([['old']]);
  expect(places()).toEqual([used, kept]);
});

const share = (id: string, flags: number): Share => ({
  _id: id,
  id,
  object_type: 'place',
  place: place(`of ${id}`),
  user_settings: { flags },
});

it('leaves hidden what was hidden in a tab that the user only looks at', () => {
  run.store.dispatch(getPlacesSuccess([place('own', { flags: 0 }), place('other')]));
  run.store.dispatch(getAcceptedSharesSuccess([share('s1', 0), share('s2', 2)]));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT_HIDE_IN_MAP));
  const ids = () => getSelectedItems(run.state).map(({ _id }) => _id);
  const asRows = (items: readonly Item[]) => items.map((item) => ({ ...item }));
  run.store.dispatch(tickHidden(asRows(places())));
  run.store.dispatch(tickHidden(asRows(getSavedPlaces(run.state))));
  expect(ids()).toEqual(['own', 'of s1']);
  run.store.dispatch(tickAll(asRows(places()), true));
  expect(ids()).toEqual(['of s1', 'own', 'other']);
  run.store.dispatch(tickOrUntick(place('other')));

  // What the user has changed stays, whatever else a download brings.
  const [own, other] = asRows(places());
  run.store.dispatch(tickOrUntick({ ...own }));
  run.store.dispatch(tickHidden([{ ...own }, { ...other, flags: 0 }]));
  expect(ids()).toEqual(['of s1', 'other']);

  run.sent.length = 0;
  run.store.dispatch(saveHidden());
  expect(places().map(({ _id, flags }) => [_id, flags])).toEqual([
    ['other', 2],
    ['own', 2],
  ]);
  expect(changes().filter(({ address }) => address.includes('shares'))).toEqual([]);
});

it.each([
  ['back to the list', ROOT_MODE.PLACES_DATA_MANAGEMENT],
  ['to the chart', ROOT_MODE.ACTIVITY],
])('shows the list again on every way out of its bin: %s', (_way, mode) => {
  run.store.dispatch(getPlacesSuccess([place('used'), place('binned', { deleted: true })]));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT));
  run.store.dispatch(showBin('places'));
  run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT_MY_BIN));
  const shown = () => LISTS.places.rows(run.state).map(({ _id }) => _id);
  expect(shown()).toEqual(['binned']);
  run.store.dispatch(setMapOverlayRootMode(mode));
  expect([shown(), getIsFiltersEnabled('places')(run.state)]).toEqual([['used'], false]);
});
