import { useSelector } from 'react-redux';
import { getVerticalUnitsSetting } from '@/app/settings/selectors';
import { i18n } from '@/app/texts';
import { getActiveVerticalValue, transformActiveVerticalUnit } from '@/app/units';
import { getTelvarChartSettings } from '../chartSettingsState';

/** The filter's depth in the user's unit, for the texts that tell it. */
export const useFilterDepth = () => {
  const { maxDepth } = useSelector(getTelvarChartSettings);
  const unit = useSelector(getVerticalUnitsSetting);
  return { depths: getActiveVerticalValue(unit, maxDepth), unit: transformActiveVerticalUnit(unit, i18n) };
};
