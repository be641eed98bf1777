/*
 * Runs the whole app on a test disk with an empty chart engine and works the settings screens as a
 * user would, by roles and labels. Before each test a signed-in run is started and drawn; the test
 * then puts settings into the store where it needs them, opens a screen and checks the boxes, the
 * texts or the state. The helpers let time pass after each step and have to be awaited, or the
 * next step would meet the old screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { PERSIST_STORE_FOLDER } from '@/app/createApplication';
import { App } from '@/app/shell/App';
import { Run } from '@/app/testing/run';
import type { CategoryFeature } from '@/chart/chartSettings/categories';
import {
  setTelvarChartSettings,
  setTelvarChartSettingsCategories,
} from '@/chart/chartSettings/chartSettingsState';
import { emptyEngine, STYLE_INDEX } from '@/chart/engine/testing/signedIn';
import {
  getMapOverlayIsLayerSelectorVisible,
  getMapOverlayParams,
  getMapOverlayRootMode,
  setMapOverlaySelectorVisible,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getEncOnly } from '@/core/session/accountSelectors';
import { getDepthShadingSetting } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { passTime } from '@/design/testing/fingers';
import { createDisk } from '@/platform/testing/testPlatform';

let run: Run;
// Loaded before, they are drawn at once.
beforeAll(() =>
  Promise.all([
    import('../screen/MapWrapperScreen'),
    import('../depthShading/presetList/ShadingPresetsScreen'),
    import('./TelvarChartSettingsCartographyType'),
    import('./TelvarChartSettingsCategoriesScreen'),
    import('./TelvarChartSettingsFilterScreen'),
    import('./TelvarChartSettingsMPAAreaScreen'),
    import('./TelvarChartSettingsMPAZoneScreen'),
    import('./TelvarChartSettingsRootCategoriesScreen'),
  ]),
);
beforeEach(async () => {
  // The disk has to be filled before the run starts with it: the user lies among the stored
  // entries, the token among the secrets.
  const disk = createDisk();
  const user = { _id: 'u1', email: 'ida@example.com', sso_migrated: true };
  disk.entries.set(`${PERSIST_STORE_FOLDER}/auth`, JSON.stringify({ user }));
  disk.secrets.set('token', { userName: 'token', password: 'jwt' });
  disk.files.set(STYLE_INDEX, '{}');
  run = await Run.start({ disk, prepare: emptyEngine });
  render(<App />);
  // Lets the app get through its start before a test navigates.
  await passTime(3000);
});
afterEach(() => run.end());

const open = async (name: string) => {
  // Navigating from outside a React event updates components, hence `act`.
  act(() => navigationUtils.navigate(name));
  await passTime(1000);
};
/**
 * Maps each label to its ticked state. Two boxes with the same label would fall together into one
 * entry, so labels on a screen need to differ.
 */
const boxes = () =>
  Object.fromEntries(
    screen
      .getAllByRole('checkbox')
      .map((box) => [box.getAttribute('aria-label'), box.ariaChecked === 'true']),
  );
/**
 * Returns all boxes and not just the one ticked, so a test also sees what the tick did to the
 * others.
 */
const tick = async (name: string) => {
  fireEvent.click(screen.getByRole('checkbox', { name }));
  await passTime(0);
  return boxes();
};
/**
 * Rows that lead somewhere have the role of a link; radio buttons and plain buttons need their
 * role named.
 */
const press = async (name: string | RegExp, role = 'link') => {
  fireEvent.click(screen.getByRole(role, { name }));
  await passTime(1000);
};
const goBack = () => press('Back', 'button');

it('hides kinds of chart objects one by one, and their group with the last one', async () => {
  // Opened before there are any categories, so the placeholder is seen first.
  await open('TelvarChartSettingsRootCategoriesScreen');
  screen.getByText(/An unknown error/);
  const features: CategoryFeature[] = [
    { BOYLAT: true, name: 'Lateral' },
    { BOYCAR: true, name: 'Cardinal' },
  ];
  // The flags sit under the feature codes, and the name is only the label.
  const buoys = { name: 'Buoys', hidden: false, features };
  act(() => run.store.dispatch(setTelvarChartSettingsCategories({ buoys })));
  await press('Buoys');
  expect(await tick('Lateral')).toEqual({ Lateral: false, Cardinal: true });
  await tick('Cardinal');
  await goBack();
  // The group's own box wasn't touched: hiding its last visible feature was enough to untick it.
  expect(boxes()).toEqual({ Buoys: false });
  await tick('Buoys');
  // Ticking the group shows its features again too, so the state equals the object the test began
  // with.
  expect(run.state.telvarChartSettings.categories?.buoys).toEqual(buoys);
});

it('switches protected areas as a whole, by kind and by zone', async () => {
  // The inner `value` tells whether the zone is on.
  const zone = (name: string, value: boolean) => ({ attr_value: name, name, value: { value } });
  const area = (feature: string, ...value: ReturnType<typeof zone>[]) => ({ feature, name: feature, value });
  const feature_list = [
    area('Birds', zone('Nests', true), zone('Rocks', false)),
    area('Fish', zone('Cod', false)),
  ];
  const enable_mpa = { type: 'enable_features_by_attribute', feature_list };
  act(() => run.store.dispatch(setTelvarChartSettings({ enable_mpa })));
  await open('TelvarChartSettingsMPAAreaScreen');
  const all = 'Marine protected areas';
  // A kind is on as soon as one of its zones is: Birds has Nests on and Rocks off, while Fish has
  // only Cod, which is off.
  expect(boxes()).toEqual({ [all]: true, Birds: true, Fish: false });
  await press('Birds');
  expect(await tick('Nests')).toEqual({ Nests: false, Rocks: false });
  await goBack();
  // Nests was the only zone that was on, so switching it off also unticks Birds and the upper box.
  expect(boxes()).toEqual({ [all]: false, Birds: false, Fish: false });
  expect(await tick('Fish')).toEqual({ [all]: true, Birds: false, Fish: true });
  expect(await tick(all)).toEqual({ [all]: false, Birds: false, Fish: false });
  // From all off, the upper box turns every kind on, not just Fish, which was the last one on.
  expect(await tick(all)).toEqual({ [all]: true, Birds: true, Fish: true });
});

it('keeps the depth that was set last, also when the screen is left at once', async () => {
  await open('TelvarChartSettingsFilterScreen');
  expect(await tick('Wrecks')).toMatchObject({ Wrecks: true, Rocks: false });
  // One key press moves the slider by its step of 0.5, here from 5 to 5.5 and then to 6.
  const slide = () => fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  slide();
  await passTime(100);
  screen.getByText(/below 5.5 meters/);
  // This comes about 100 ms after the first move and so within the interval of 1000 ms, in which
  // changes are held back. Leaving the screen must not lose it.
  slide();
  await goBack();
  // The filter ticked above follows the depth: its `max_value` is 6 as well.
  expect(run.state.telvarChartSettings).toMatchObject({
    maxDepth: 6,
    filters: { wreck_filter: { max_value: 6 } },
  });
});

it('goes from the choice of official charts right back to the chart', async () => {
  // Closing flips the selector's visibility, so it has to be visible beforehand to end up hidden.
  act(() => run.store.dispatch(setMapOverlaySelectorVisible(true)));
  await open('TelvarChartSettingsCartographyType');
  await press('ENC cartography', 'radio');
  expect(getEncOnly(run.state)).toBe(true);
  screen.getByText(/official ENC cartography without/);
  await press('Close', 'button');
  expect(navigationUtils.getCurrentRoute()).toBe('MapWrapperScreen');
  expect(getMapOverlayIsLayerSelectorVisible(run.state)).toBe(false);
});

it("lists the user's own shadings, and uses or edits them", async () => {
  // Both shadings have the same range, which is why its text is expected twice below.
  const options = ['Bay', 'Sound'].map((name) => ({
    name,
    depthColorsData: [{ color: '#FFFFFF', range: [2.5, 10] as [number, number] }],
  }));
  const depthShadingParams = { options, customDepthShadingEnabled: false };
  act(() => run.store.dispatch(updateUserSettings({ depthShadingParams })));
  await open('ShadingPresetsScreen');
  expect(screen.getAllByText('2.5-10m')).toHaveLength(2);
  const choose = () => press('Sound', 'radio');
  await choose();
  // While custom shading is off, choosing one leaves the selection unset.
  expect(getDepthShadingSetting(run.state).selectedOptionIndex).toBeUndefined();
  await tick('Use custom depth shading');
  await choose();
  // The index counts from 0 in the order of the options, so Sound is 1.
  expect(getDepthShadingSetting(run.state).selectedOptionIndex).toBe(1);
  // Pressing the row as a link, not its radio button, opens the editing mode for Bay at index 0.
  await press('Bay');
  expect([getMapOverlayRootMode(run.state), getMapOverlayParams(run.state)]).toEqual([
    ROOT_MODE.DEPTH_SHADING_COLORS,
    { selectedOptionIndex: 0 },
  ]);
});
