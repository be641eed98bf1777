import { createAction } from '@reduxjs/toolkit';
import { call, put } from 'typed-redux-saga';
import { updateUserSettings, weatherPreferencesAnalytics } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { takeEvery } from '@/core/tasks/guarded';

const withDismissal = (weatherBannerDismissed: boolean) => () => ({ payload: { weatherBannerDismissed } });
/** The invitation to say which weather one likes. */
export const dismissWeatherBanner = createAction('NAVIGATION/DISMISS_WEATHER_BANNER', withDismissal(true));
export const showWeatherBanner = createAction('NAVIGATION/SHOW_WEATHER_BANNER', withDismissal(false));

const save = (change: Parameters<typeof updateUserSettings>[0]) =>
  call(() => store().dispatch(updateUserSettings(change)));

/** Whoever has said it once isn't invited any more. */
export function* weatherPreferencesSagas() {
  yield* takeEvery(weatherPreferencesAnalytics.match, function* () {
    yield* save({ weatherPreferencesWasSet: true });
    yield* put(dismissWeatherBanner());
  });
  yield* takeEvery([dismissWeatherBanner, showWeatherBanner], function* ({ payload }) {
    yield* save(payload);
  });
}
