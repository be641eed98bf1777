import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import type { ChartFilter } from '@/chart/chartSettings/categories';
import { getTelvarChartSettings } from '@/chart/chartSettings/chartSettingsState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { GorlinHeader, useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getActiveVerticalValue, transformActiveVerticalUnit } from '@/measures/units';
import { PaperText, PaperTouchableListItem } from '@/ui/paper';
import { IconCircle } from '@/ui/paper/icons/IconCircle';
import { SettingsCard } from '../styleSelector/SettingsCard';

/** Takes the place of settings that the chart engine hasn't told. */
export const NothingToSet = () => <PaperText style={setStyles.text}>{t('unknown_error')}</PaperText>;

const setStyles = StyleSheet.create({ text: { padding: 16, textAlign: 'center' } });

interface PageProps {
  title?: string;
  closeAction?: () => void;
  children: ReactNode;
  /** Floats over the settings. */
  floating?: ReactNode;
}

/** A screen of chart settings. */
export const SettingsPage = ({ title, closeAction, children, floating }: PageProps) => {
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { bottom, left, right } = useSafeAreaInsets();
  return (
    <View style={[pageStyles.screen, { backgroundColor: Background.surface }]}>
      <GorlinHeader title={title} backAction={navigationUtils.goBack} closeAction={closeAction} />
      <ScrollView
        contentContainerStyle={[
          pageStyles.list,
          {
            paddingLeft: left + 16,
            paddingRight: right + 16,
            paddingBottom: bottom + (floating ? 90 : 16),
          },
        ]}
      >
        {children}
      </ScrollView>
      {floating}
    </View>
  );
};

const pageStyles = StyleSheet.create({
  screen: { flex: 1 },
  // On a tablet, names and what belongs to them would stand too far apart.
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingTop: 16 },
});

interface ListProps {
  filters?: readonly (ChartFilter & { filterKey: string })[];
  onChangeFilterValue: (filterKey: string, isEnabled: boolean) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The kinds of chart objects that a depth can hide. */
export const SelectionItemList = ({ filters, onChangeFilterValue, containerStyle }: ListProps) => (
  <SettingsCard style={containerStyle}>
    {filters?.map(({ filterKey, name, enabled }) => {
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

interface Props {
  title: string;
  subtitle?: string;
  /** With it, the row begins with a box. */
  onCheck?: () => void;
  isChecked?: boolean;
  /** Something behind the row is hidden on the chart. */
  showWarningIcon?: boolean;
  /** The row leads to more. */
  showRightIcon?: boolean;
  onPress?: () => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** One row of the chart's settings. */
export const ChartSettingsSelectionItem = ({
  showWarningIcon = false,
  showRightIcon = false,
  disabled = false,
  ...row
}: Props) => (
  <View style={disabled && styles.disabled}>
    <PaperTouchableListItem {...row} disabled={disabled} icon={showRightIcon ? 'chevron-right' : undefined}>
      {showWarningIcon ? <IconCircle icon="alert-circle" /> : null}
    </PaperTouchableListItem>
  </View>
);

// The row itself fades to 0.4; together that is as faint as the other settings are.
const styles = StyleSheet.create({ disabled: { opacity: 0.5 } });

/** The filter's depth in the user's unit, for the texts that tell it. */
export const useFilterDepth = () => {
  const { maxDepth } = useSelector(getTelvarChartSettings);
  const unit = useSelector(getVerticalUnitsSetting);
  return { depths: getActiveVerticalValue(unit, maxDepth), unit: transformActiveVerticalUnit(unit, i18n) };
};
