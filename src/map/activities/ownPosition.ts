import { getValidLocation } from '@/core/location/locationState';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { i18n } from '@/i18n/texts';
import { localizeCoordinatesUnit } from '@/measures/readable/positions';

/** The boat's position as its user writes positions. Nothing without one: somebody may send this to the rescuers. */
export const getOwnPosition = (state: RootState) => {
  const position = getValidLocation(state);
  return position && localizeCoordinatesUnit(position, getCoordinatesUnitSetting(state), i18n);
};
