import { useSelector } from 'react-redux';
import { getTelvarChartSettings } from '@/chart/chartSettings/chartSettingsState';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { i18n } from '@/i18n/texts';
import { getActiveVerticalValue, transformActiveVerticalUnit } from '@/measures/units';

/** The filter's depth in the user's unit, for the texts that tell it. */
export const useFilterDepth = () => {
  const { maxDepth } = useSelector(getTelvarChartSettings);
  const unit = useSelector(getVerticalUnitsSetting);
  return { depths: getActiveVerticalValue(unit, maxDepth), unit: transformActiveVerticalUnit(unit, i18n) };
};
