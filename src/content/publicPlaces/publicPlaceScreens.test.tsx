/*
 * Draws the screens of public places and of photos within a simulated run of the app, and checks
 * what the user sees, what is sent to the cloud and what is left in the store. Each test gets a
 * fresh `run` with a signed-in user. Where a test needs an item, it selects it through the store
 * first and then draws the inspector's content with `draw` or a whole screen with `open`. Timers
 * are faked, so whatever waits for time needs it advanced by hand. An answer of the cloud has to
 * be set on `run.answer` before the press that asks for it.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen, within } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserSuccess } from '@/core/session/authActions';
import { getModalParams } from '@/ui/modals/modalsState';
import { OrvaneUtilityEditLocation } from './contribution/OrvaneUtilityEditLocation';
import PublicPlaceContent from './inspector/PublicPlaceContent';
import GalleryLightboxScreen from './photos/GalleryLightboxScreen';
import GalleryOverviewScreen from './photos/GalleryOverviewScreen';
import type { PublicPlaceDetails } from './publicPlace';
import { OrvaneUtilityStars } from './reviews/OrvaneUtilityStars';
import PublicPlacesRateScreen from './reviews/PublicPlacesRateScreen';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  // Signs in as `me`, so reviews with this `_user_id` are the user's own.
  run.store.dispatch(
    getUserSuccess({ _id: 'me', email: 'me@example.com', first_name: 'Ada', last_name: 'Lund' }),
  );
});
// A spy such as the one on `navigate` would reach into the next test if it were not restored.
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

/**
 * The id is derived from the user: `review('me', 4)` has the id `of me`. Two reviews by one user
 * in a list would therefore share an id.
 */
const review = (_user_id: string, score: number, comment = '') => ({
  _id: `of ${_user_id}`,
  _user_id,
  user_first_name: _user_id,
  score,
  comment,
  created_at: '2026-05-01T10:00:00Z',
});
/**
 * Draws what the selector gives back and not `place` itself, so the item has gone through the
 * store first. The result is undefined if nothing was selected.
 */
const draw = (place: PublicPlaceDetails) => {
  run.store.dispatch(selectItemSuccess(place));
  const item = getSelectedItem(run.state);
  return item && drawOnPhone(run, <PublicPlaceContent selectedItem={item} />);
};
const marina = { _id: 'p', item_type: 'PUBLIC_PLACE', category: 'Marina', category_id: 'Marina' };

describe('a place of our own', () => {
  // Stars of 5 and 4 average 4.5. Only the review by `her` asks whether it was useful, and the one
  // menu, with the deletion in it, belongs to the user's own.
  it('shows two photos and the number of all, what others say, and what the user has said', async () => {
    const images = ['a', 'b', 'c', 'd', 'e'].map((id) => ({ id, links: { url: `https://x.example/${id}` } }));
    const reviews = [review('her', 5, 'Calm at night'), review('me', 4, 'Good')];
    draw({ ...marina, images, reviews });
    expect(screen.getAllByRole('button', { name: /^Images/ })).toHaveLength(2);
    expect(screen.getByText('5 photos')).toBeTruthy();
    expect(screen.getByText('4.5')).toBeTruthy();
    expect(screen.getByText('2 reviews')).toBeTruthy();
    expect(screen.getAllByText('Useful?')).toHaveLength(1);
    fireEvent.click(screen.getByRole('button', { name: 'Menu' }));
    await act(() => vi.advanceTimersByTimeAsync(100));
    expect(screen.getByTestId('testID-delete_review')).toBeTruthy();
  });

  it('is rated by a press on a star, a town that was found is not', async () => {
    // `draw` mounts no navigator, so the call is caught here and only its arguments are checked.
    const navigate = vi.spyOn(navigationUtils, 'navigate').mockReturnValue();
    run.answer = () => [200, { ...marina, reviews: [review('me', 3)] }];
    const drawn = draw({ ...marina, reviews: [] });
    await act(async () => fireEvent.click(screen.getByRole('button', { name: '3/5' })));
    expect(run.sent.at(-1)?.body).toBe('{"score":3}');
    expect(navigate).toHaveBeenCalledWith('PublicPlacesEditReviewScreen', { score: 3 });
    // The first place has to go, or its texts would still be found beside those of the town.
    drawn?.unmount();
    draw({ name: 'Oslo', item_type: 'SEARCH_RESULT' });
    expect(screen.queryByText('Your review')).toBeNull();
  });
});

describe('a place that the partner knows too', () => {
  // Exactly at the limit: 100 characters are shown whole, while the 101 of the second comment are
  // cut to 100 and three dots.
  const long = 'x'.repeat(100);
  const comment = (original: string, updatedAt: string) => ({ message: { original }, note: 4, updatedAt });
  const guide = {
    id: 12,
    placeNumber: 0,
    maxDraft: 3,
    phone: '+00 1',
    seabeds: ['mud'],
    amenities: [{ key: 'water', name: 'Water', isAvailable: true }],
    comments: [comment(long, '2026-01-01'), comment(`${long}y`, '2026-01-02')],
  };

  it('shows the facts of a harbor, and long comments cut', () => {
    draw({ ...marina, navilyData: guide });
    // The guide has a `placeNumber` of 0, which is shown as a dash. The search stays beside the
    // label, so that a dash elsewhere doesn't count.
    const berths = screen.getByText('Berths').parentElement;
    expect(berths && within(berths).getByText('-')).toBeTruthy();
    fireEvent.click(screen.getByRole('button', { name: '+00 1' }));
    expect(run.phone.platform.links.dial).toHaveBeenCalledWith('+00 1');
    expect(screen.queryByText('Seabed')).toBeNull();
    expect(screen.getByText(long)).toBeTruthy();
    expect(screen.getByText(`${long}...`)).toBeTruthy();
    expect(screen.getByText('Your review')).toBeTruthy();
  });

  it.each([
    ['Anchoring', ['Mud'], ['Berths']],
    ['Fuel', ['Water'], ['Mud', 'Berths']],
  ])('shows of one of the kind %s %j, not %j', (category, seen, unseen) => {
    draw({ item_type: 'NAVILY_PUBLIC_PLACE', category, navilyData: guide });
    // A text that is not there becomes undefined in the list, so a failure tells which one is
    // missing.
    expect(seen.map((text) => screen.queryByText(text)?.textContent)).toEqual(seen);
    // A text that is not there adds nothing to the list, so it stays empty only if none of them is
    // drawn.
    expect(unseen.flatMap((text) => screen.queryByText(text) ?? [])).toEqual([]);
    expect(screen.queryByText('Your review')).toBeNull();
  });
});

const Stack = createNativeStackNavigator();
/**
 * Puts the screen into a navigator whose only route already carries `params`, as if the app had
 * navigated there.
 */
const open = async (component: ComponentType, params?: object) => {
  drawOnPhone(
    run,
    <NavigationContainer initialState={{ routes: [{ name: 'Screen', params }] }}>
      <Stack.Navigator>
        <Stack.Screen name="Screen" component={component} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(() => vi.advanceTimersByTimeAsync(150));
};

describe('the photos of a track', () => {
  const photo = (id: string) => ({ id, links: { url: `https://x.example/${id}` } });
  const track = { _id: 't', item_type: 'TRACK', name: 'Sunday', images: ['a', 'b', 'c'].map(photo) };
  const choose = async (name: string) => {
    fireEvent.click(screen.getByRole('button', { name: 'Menu' }));
    await act(() => vi.advanceTimersByTimeAsync(100));
    fireEvent.click(screen.getByText(name));
  };
  // Presses no button: it takes the confirming action of the open modal from the store and calls
  // it. With no modal there nothing happens, and the check of what is left fails.
  const confirm = () => {
    const params = getModalParams(run.state);
    act(() => params && 'onSecondaryAction' in params && params.onSecondaryAction?.());
  };
  const left = () => getSelectedItem(run.state)?.images?.map(({ id }) => id);

  // Index 1 is b. The list then grows to a, b, c, d while the screen is open, and it is still b
  // that has to go.
  it('go one by one: the one that is shown, also when others have come meanwhile', async () => {
    run.store.dispatch(selectItemSuccess(track));
    await open(GalleryLightboxScreen, { index: 1 });
    act(() => {
      run.store.dispatch(selectItemSuccess({ ...track, images: [...track.images, photo('d')] }));
    });
    await choose('Delete');
    confirm();
    expect(left()).toEqual(['a', 'c', 'd']);
  });

  it('go several at a time', async () => {
    run.store.dispatch(selectItemSuccess(track));
    await open(GalleryOverviewScreen);
    await choose('Delete');
    expect(screen.getByText('0 selected')).toBeTruthy();
    const photos = screen.getAllByTestId('TracksImages/GALLERY_IMAGE');
    // The second photo is pressed twice, which chooses and releases it again. So a and c are
    // deleted, and b is left.
    for (const index of [0, 1, 1, 2]) {
      fireEvent.click(photos[index]!);
      await act(() => vi.advanceTimersByTimeAsync(500));
    }
    fireEvent.click(screen.getByRole('button', { name: 'Delete' }));
    confirm();
    expect(left()).toEqual(['b']);
  });
});

it('takes a review once it has stars and a text, and begins with the stars that were given', async () => {
  run.store.dispatch(selectItemSuccess({ ...marina, reviews: [] }));
  await open(PublicPlacesRateScreen, { score: 4 });
  const save = () => screen.queryByRole('button', { name: 'Save' });
  const write = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  expect(save()).toBeNull();
  // Typing and clearing brings up the button, which was not there before, but without a text it
  // stays disabled.
  write('Quiet');
  write('');
  expect(save()?.getAttribute('aria-disabled')).toBe('true');
  write('Calm');
  // Holds the answer back until `refuse` is called, so that Back can be pressed while the save is
  // under way. The real function is put in only when the request is made, so the press on Save has
  // to come first.
  let refuse = () => {};
  run.answer = () => new Promise((resolve) => (refuse = () => resolve([500, {}])));
  await act(async () => save()?.click());
  expect(run.sent.at(-1)?.body).toBe('{"score":4,"comment":"Calm"}');
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  expect(run.phone.alerts.at(-1)?.message).toBe('Are you sure?');
  // A save that fails must leave the text in its field.
  await act(async () => refuse());
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('Calm');
});

it('asks before a step back loses other stars for a review', async () => {
  run.store.dispatch(selectItemSuccess({ ...marina, reviews: [review('me', 4, 'Calm')] }));
  await open(PublicPlacesRateScreen, {});
  fireEvent.click(screen.getByRole('button', { name: '2/5' }));
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  // The given stars were 4 and are now 2, with the text unchanged. The lengths of the arrays are
  // compared too, so exactly one question may have been asked.
  expect(run.phone.alerts).toMatchObject([{ message: 'Are you sure?' }]);
});

it('puts a new place where the pin is, also while the map still glides', () => {
  const onSave = vi.fn();
  const start: [number, number] = [10, 59];
  drawOnPhone(
    run,
    <OrvaneUtilityEditLocation initialCoordinates={start} styleURL="style" isLoading={false} onSave={onSave}>
      {null}
    </OrvaneUtilityEditLocation>,
  );
  const save = () => fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  // Reports a region that is still changing. No event says that the map has come to rest, so
  // saving must work without one.
  const glide = (coordinates: [number, number], isUserInteraction: boolean) =>
    run.phone.map.view?.onRegionIsChanging?.({
      type: 'Feature',
      geometry: { type: 'Point', coordinates },
      properties: { zoomLevel: 12, heading: 0, pitch: 0, visibleBounds: [start, start], isUserInteraction },
    });
  // A shift of 0.00001 degrees that no hand has made: the first save still gives exactly `start`.
  // The second follows a move by the user and gives the new coordinates.
  glide([10.00001, 59], false);
  save();
  glide([10.2, 59.1], true);
  save();
  expect(onSave.mock.calls).toEqual([
    [start, []],
    [[10.2, 59.1], []],
  ]);
});

it.each([
  [4.2, 4],
  [4.3, 5],
  [4.75, 5],
  [4.9, 5],
  ['4.0', 4],
  [undefined, 0],
])('draws %s as %s stars, the last one perhaps half', (count, stars) => {
  drawOnPhone(run, <OrvaneUtilityStars count={count} />);
  expect(screen.getByRole('img').childElementCount).toBe(stars);
});
