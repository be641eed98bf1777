/*
 * Draws one checkbox row for each filter and reports taps to the parent, which owns the values.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import type { ChartFilter } from '@/chart/chartSettings/filters';
import { i18n } from '@/i18n/texts';
import { SettingsCard } from '../styleSelector/controls/SettingsCard';
import { ChartSettingsSelectionItem } from './ChartSettingsSelectionItem';
import { NothingToSet } from './NothingToSet';

interface Props {
  /**
   * Undefined brings the placeholder; an empty array gives an empty card, since `??` only replaces
   * null and undefined.
   */
  filters?: readonly (ChartFilter & { filterKey: string })[];
  onChangeFilterValue: (filterKey: string, isEnabled: boolean) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The kinds of chart objects that a depth can hide. */
export const SelectionItemList = ({ filters, onChangeFilterValue, containerStyle }: Props) => (
  <SettingsCard style={containerStyle}>
    {filters?.map(({ filterKey, name, enabled }) => {
      // Box and row do the same: they ask for the opposite of what is drawn, so an enabled filter
      // reports false.
      const change = () => onChangeFilterValue(filterKey, !enabled);
      return (
        <ChartSettingsSelectionItem
          key={filterKey}
          title={i18n.lookUp(name)}
          isChecked={enabled}
          onCheck={change}
          onPress={change}
        />
      );
    }) ?? <NothingToSet />}
  </SettingsCard>
);
