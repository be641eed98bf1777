import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import type { Place } from '@/content/places/place';
import { postPlace } from '@/content/places/placeOperations';
import { getPlacesSuccess } from '@/content/places/placesState';
import { clearRoute, setRoute } from '@/content/routes/liveRoute/liveRouteState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { restored } from '@/core/persistence/restoreAction';
import { t } from '@/i18n/texts';
import { navigateToCustomerSupport } from '../support/supportActions';
import {
  getAppLaunchCount,
  getUserSatisfactionDialogResponse,
  increaseAppLaunchCounter,
} from './appRatingState';
import { setNPSScoreValue } from './nps';
import { getIsNPSDialogOpen, openNPSDialog, resetNPS, setNPSLaunchChance } from './npsState';
import { showUserSatisfactionDialog } from './satisfactionDialog';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(100);
  run.store.dispatch(resetNPS());
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const launch = (times: number) => {
  while (getAppLaunchCount(run.state) < times) {
    run.store.dispatch(increaseAppLaunchCounter());
  }
};
const save = async (place: Place = {}) => {
  run.store.dispatch(postPlace(place));
  await vi.advanceTimersByTimeAsync(2999);
  const early = run.phone.alerts.length;
  await vi.advanceTimersByTimeAsync(1);
  return [early, run.phone.alerts.length];
};
const answer = (text: string) =>
  run.phone.alerts
    .splice(0)
    .at(-1)
    ?.buttons.find((button) => button.text === text)
    ?.onPress?.();

describe('the question whether the user likes the application', () => {
  it('comes from the fifth start on, after something was saved, and a quarter after the last answer', async () => {
    launch(4);
    expect(await save()).toEqual([0, 0]);
    launch(5);
    expect(await save()).toEqual([0, 1]);
    const answered = Date.now();
    answer('Yes');
    answer('No');
    vi.setSystemTime(answered + 7_887_456_000);
    expect(await save()).toEqual([0, 0]);
    vi.setSystemTime(answered + 7_887_456_001);
    expect(await save()).toEqual([0, 1]);
  });

  it('is left out when something is changed', async () => {
    launch(5);
    run.store.dispatch(getPlacesSuccess([{ _id: 'p', title: 'Bay' }]));
    expect(await save({ _id: 'p', title: 'Cove' })).toEqual([0, 0]);
  });

  it('comes once for several new items, and to nobody who follows a route', async () => {
    launch(5);
    run.store.dispatch(postPlace({}));
    run.store.dispatch(postPlace({}));
    expect(await save()).toEqual([0, 1]);
    run.store.dispatch(postPlace({}));
    run.store.dispatch(setRoute({ _id: 'home' }));
    expect(await save()).toEqual([1, 1]);
    run.store.dispatch(clearRoute());
    expect(await save()).toEqual([1, 2]);
  });

  it('keeps each answer, which leads to a question of its own', () => {
    const lastMessage = () => run.phone.alerts.at(-1)?.message;
    showUserSatisfactionDialog();
    answer('Yes');
    expect(lastMessage()).toBe(t('store_rate_dialog_question'));
    expect(getUserSatisfactionDialogResponse(run.state)).toBe('positive');
    showUserSatisfactionDialog();
    answer('No');
    expect(lastMessage()).toBe(t('user_feedback'));
    const dispatch = vi.spyOn(run.store, 'dispatch');
    answer('Yes');
    expect(dispatch).toHaveBeenCalledWith(navigateToCustomerSupport());
  });

  it('is all that a browser asks, which has no store', async () => {
    run.phone.platform.askForRating = undefined;
    launch(5);
    await save();
    answer('Yes');
    expect(run.phone.alerts).toEqual([]);
  });

  it("leads from yes to the store's own prompt, and from no to customer support", async () => {
    launch(5);
    await save();
    answer('Yes');
    answer('Yes');
    expect(run.phone.platform.askForRating).toHaveBeenCalledOnce();
  });
});

describe('the survey', () => {
  const ownPlace = () => {
    const places = { places: [{ _id: 'p1', client_id: 'p1' }] };
    run.store.dispatch(restored({ places }));
  };

  it.each([
    [5, 0.86, true, true],
    [5, 0.85, true, false],
    [4, 0.86, true, false],
    [5, 0.86, false, false],
  ])('at start %i, with a chance of %d and content of one’s own (%s), opens: %s', (...given) => {
    const [launches, chance, hasContent, isOpen] = given;
    if (hasContent) ownPlace();
    launch(launches);
    run.store.dispatch(setNPSLaunchChance(chance));
    expect(getIsNPSDialogOpen(run.state)).toBe(isOpen);
  });

  it('is closed after a restart', () => {
    run.store.dispatch(openNPSDialog());
    run.store.dispatch(restored({ nps: run.state.nps }));
    expect(getIsNPSDialogOpen(run.state)).toBe(false);
  });

  it('asks an unhappy user why, and tells the makers', () => {
    const navigate = vi.spyOn(navigationUtils, 'navigate');
    run.store.dispatch(setNPSScoreValue(3));
    const { params } = run.state.modals;
    const send = params && 'extraButtons' in params ? params.extraButtons?.at(-1) : undefined;
    const action = send && 'action' in send ? send.action() : undefined;
    if (typeof action === 'function') {
      run.store.dispatch(action);
    }
    const screen = navigate.mock.lastCall?.[1];
    if (screen && 'primaryAction' in screen && typeof screen.primaryAction === 'function') {
      screen.primaryAction('Too many words');
    }
    const told = run.phone.productAnalytics.track.mock.calls.filter(([name]) => name === 'NPS succeeded');
    expect(told.map(([, properties]) => properties)).toEqual([
      { analyticsValue: { score: 3 } },
      { analyticsValue: { score: 3, feedback: 'Too many words' } },
    ]);
  });

  it('sends a happy one to the store', () => {
    run.store.dispatch(setNPSScoreValue(4));
    expect(run.phone.platform.askForRating).toHaveBeenCalledOnce();
    expect(run.state.modals.type).toBeNull();
  });
});
