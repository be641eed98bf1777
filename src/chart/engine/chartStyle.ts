import { createSelector } from '@reduxjs/toolkit';
import { getEncOnly, getMapColor } from '@/core/session/accountSelectors';
import { DARK_MODE, NIGHT_MODE } from '../mapColors';
import { telvarStyleURL } from './relayCalls';
import { getIsTelvarReady, getTelvarState, getTelvarStyles } from './telvarState';

/** The engine's own names of its styles. Odd spellings are part of them. */
export const TelvarStyleId = {
  TelvarDefault: 'default',
  TelvarNight: 'night',
  Noaa: 'nooa',
  NoaaNight: 'nooa_night',
  EncOnly: 'enc',
  EncOnlyNight: 'enc_night',
  Orvane: 'orvane',
  OrvaneNight: 'orvane_night',
} as const;

const getCurrentStyleId = createSelector([getMapColor, getEncOnly], (color, isEncOnly) => {
  const isDark = color === DARK_MODE || color === NIGHT_MODE;
  if (isEncOnly) {
    return isDark ? TelvarStyleId.EncOnlyNight : TelvarStyleId.EncOnly;
  }
  return isDark ? TelvarStyleId.TelvarNight : TelvarStyleId.TelvarDefault;
});

/** Where the map finds its chart. Nothing before the engine has said what it can draw. */
export const getTelvarStyleURL = createSelector(
  [getCurrentStyleId, (state) => getTelvarState(state).chartSettingsUpdated, getIsTelvarReady],
  (styleId, lastUpdate, isReady) => (isReady ? telvarStyleURL(styleId, lastUpdate) : undefined),
);

export const getCurrentTelvarStyle = createSelector([getTelvarStyles, getCurrentStyleId], (styles, styleId) =>
  styles.find(({ styleid }) => styleid === styleId),
);
