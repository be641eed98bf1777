import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { Share, ShareDetail } from '@/content/items/shares/share';
import { getAcceptedSharesSuccess, saveShareSuccess } from '@/content/items/shares/sharesActions';
import type { Route } from '@/content/routes/route';
import { ROUTES_ACTION_TYPES } from '@/content/routes/routesState';
import { getSavedRoutesCount } from '@/core/session/accountSelectors';
import { loginSuccess } from '@/core/session/authActions';
import { passTime } from '@/design/testing/fingers';
import { MiniToastsContainer } from './MiniToastsContainer';
import { getMiniToast, showMiniToast } from './miniToastState';
import { Popups } from './Popups';
import { fireAction, getHint, getSnackbar, POPUPS_TYPES, setShowSnackbar } from './popupsState';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

describe('a saved route', () => {
  const route: Route = {
    _id: 'r1',
    name: 'To the island',
    geometry: {
      coordinates: [
        [10, 59],
        [11, 59],
      ],
    },
  };
  const share: Share = { _id: 's1', id: 's1', object_type: 'route', route };
  const accepted = (response: object) =>
    saveShareSuccess({
      responseId: 'i',
      responseSecret: 'k',
      object_type: 'route',
      ...response,
    } as ShareDetail);

  test.each([
    ['whose list came before', true, { _id: 'r1' }],
    ['whose list comes later', false, { _id: 'r1' }],
    ['whose id arrives in single characters', true, { 0: 'r', 1: '1' }],
  ])('of somebody else, %s, is told and opened on request', (_name, isHeld, response) => {
    run.store.dispatch(setShowSnackbar({ text: 'Earlier' }));
    if (isHeld) run.store.dispatch(getAcceptedSharesSuccess([share]));
    run.store.dispatch(accepted(response));
    expect(getMiniToast(run.state).message).toBe(isHeld ? 'Route saved' : '');
    run.store.dispatch(getAcceptedSharesSuccess([share]));
    expect([getMiniToast(run.state).message, getSnackbar(run.state)]).toEqual(['Route saved', null]);

    run.store.dispatch(fireAction());
    expect(getSelectedItem(run.state)).toMatchObject({
      _id: 'r1',
      share_id: 's1',
      item_type: 'SAVED_SHARE_ROUTE',
    });
    expect(getMapOverlayRootMode(run.state)).toBe('ROOT_MODE/FULL_INSPECTOR');
  });

  test('of their own teaches the first times that it can be tapped; the next one ends what the last began', async () => {
    run.store.dispatch(loginSuccess({ _id: 'u', user_settings: { routesSavedCount: 3 } }));
    const post = (success: boolean) =>
      run.store.dispatch({ type: ROUTES_ACTION_TYPES.POST_ROUTE_SUCCESS, payload: route, meta: { success } });
    post(false);
    expect(getMiniToast(run.state).message).toBe('');
    post(true);
    await vi.advanceTimersByTimeAsync(4000);
    post(true);
    await vi.advanceTimersByTimeAsync(4000);
    expect([getSavedRoutesCount(run.state), getHint(run.state)]).toEqual([5, null]);
    await vi.advanceTimersByTimeAsync(1000);
    expect(getHint(run.state)?.text).toMatch(/^Tap a route/);
  });
});

const draw = (popups: ReactNode) => {
  drawOnPhone(run, popups);
};

describe('the snackbar', () => {
  const show = (text: string, more?: object) =>
    act(() => run.store.dispatch(setShowSnackbar({ text, ...more })));

  test('takes the place of another one for its whole time', async () => {
    draw(<Popups />);
    show('Moved to the bin');
    await passTime(3500);
    show('Moved to the bin');
    await passTime(3500);
    expect(screen.queryByText('Moved to the bin')).toBeTruthy();
    await passTime(1000);
    expect(screen.queryByText('Moved to the bin')).toBeNull();
  });

  test('leaves the one alone that its action has shown', () => {
    draw(<Popups />);
    const next = { actionType: POPUPS_TYPES.SHOW_TOAST, actionPayload: { text: 'Restored' } };
    show('Moved to the bin', { actionName: 'Undo', ...next });
    fireEvent.click(screen.getByText('Undo'));
    expect(screen.queryByText('Restored')).toBeTruthy();
  });
});

test('a mini toast fades after its own time, and leaves nothing to the next one', async () => {
  draw(<MiniToastsContainer />);
  act(() =>
    run.store.dispatch(showMiniToast({ message: 'Leg simplified', duration: 3000, bottomOffset: 34 })),
  );
  expect(getComputedStyle(screen.getByRole('status')).bottom).toBe('122px');
  await passTime(3000);
  expect(screen.queryByText('Leg simplified')).toBeTruthy();
  await passTime(400);
  expect(screen.queryByText('Leg simplified')).toBeNull();
  expect(getMiniToast(run.state).duration).toBeUndefined();
});
