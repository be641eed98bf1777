import { expect, it } from 'vitest';
import { logoutSuccess } from '@/core/session/authActions';
import {
  mapOverlayReducer,
  popMapOverlayRootMode,
  setMapOverlayActivity,
  setMapOverlayRootMode,
} from './overlayState';
import { ACTIVITY, ROOT_MODE } from './rootModes';

const { ACTIVITY: HOME, FULL_INSPECTOR, PLACES_EDIT, ROUTE_EDITOR } = ROOT_MODE;
type Step = Parameters<typeof mapOverlayReducer>[1];

it.each<[what: string, steps: Step[], stack: string[], params: object]>([
  [
    'opens modes over each other',
    [setMapOverlayRootMode(PLACES_EDIT, { at: 1 })],
    [HOME, PLACES_EDIT],
    { at: 1 },
  ],
  [
    'cuts back to a mode that is open already, even when it is to replace the top',
    [
      setMapOverlayRootMode(FULL_INSPECTOR),
      setMapOverlayRootMode(PLACES_EDIT),
      setMapOverlayRootMode(FULL_INSPECTOR, { at: 2 }, true),
    ],
    [HOME, FULL_INSPECTOR],
    { at: 2 },
  ],
  [
    'replaces the top',
    [setMapOverlayRootMode(PLACES_EDIT), setMapOverlayRootMode(ROUTE_EDITOR, {}, true)],
    [HOME, ROUTE_EDITOR],
    {},
  ],
  [
    'steps back without the parameters',
    [
      setMapOverlayRootMode(FULL_INSPECTOR, { at: 1 }),
      setMapOverlayRootMode(PLACES_EDIT, { at: 2 }),
      popMapOverlayRootMode(),
    ],
    [HOME, FULL_INSPECTOR],
    {},
  ],
  [
    'keeps the last mode',
    [setMapOverlayRootMode(HOME, { at: 1 }), popMapOverlayRootMode()],
    [HOME],
    { at: 1 },
  ],
  [
    'starts anew for the next user',
    [setMapOverlayRootMode(PLACES_EDIT, { at: 1 }), logoutSuccess(undefined)],
    [HOME],
    {},
  ],
])('%s', (_what, steps, stack, params) => {
  const state = [setMapOverlayActivity(ACTIVITY.HOME), ...steps].reduce(mapOverlayReducer, undefined);
  expect(state).toMatchObject({ rootModeStack: stack, rootMode: stack.at(-1) });
  expect(state?.params).toEqual(params);
});
