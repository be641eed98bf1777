import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { chartItemOf } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getValidLocation } from '@/core/location/locationState';
import { getAutoRouteAverageCruiseSpeedSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { GorlinIcon, GorlinIcons, GorlinText, type GorlinTheme, TextVariant, useGorlinTheme } from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';
import { ActionBar } from '../actions/ActionBar';
import { SummaryRow } from './SummaryRow';
import { getSummary } from './summary';

const Summary = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const boat = useSelector(getValidLocation);
  const unit = useSelector(getVerticalUnitsSetting);
  const speed = useSelector(getAutoRouteAverageCruiseSpeedSetting);
  const { geometry } = selectedItem;
  const blocks = boat && geometry ? getSummary({ boat, geometry, unit, speed }) : [];
  if (blocks.length === 0) {
    return null;
  }
  const Own = chartItemOf(selectedItem)?.summary?.(selectedItem);
  return Own ? (
    <Suspense>
      <Own selectedItem={selectedItem} />
    </Suspense>
  ) : (
    <SummaryRow blocks={blocks} />
  );
};

const stylesOf = perTheme(({ gorlinChips: { WarningTranslucentDefault } }: GorlinTheme) =>
  StyleSheet.create({
    notice: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      marginTop: 20,
      paddingHorizontal: 14,
      paddingVertical: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: WarningTranslucentDefault.strokeOn,
      backgroundColor: WarningTranslucentDefault.surface,
    },
    texts: { flex: 1, gap: 4 },
  }),
);

/** Tells why a public place says so little while there is no internet. */
const MiniInspectorControl = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={styles.notice}>
      <GorlinIcon name={GorlinIcons.WifiOff} />
      <View style={styles.texts}>
        <GorlinText variant={TextVariant.Label1Bold}>{t('no_internet_connection')}</GorlinText>
        <GorlinText variant={TextVariant.Label1Regular}>{t('no_internet_place_details_message')}</GorlinText>
      </View>
    </View>
  );
};

/** What every item has: the way there, and what can be done with it. */
export const FullInspectorCommonContent = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const isOffline = !useSelector(getIsInternetReachable);
  const needsInternet = chartItemOf(selectedItem)?.needsInternet?.(selectedItem);
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={{ backgroundColor: surface }}>
      <Summary selectedItem={selectedItem} />
      <ActionBar selectedItem={selectedItem} />
      {isOffline && needsInternet ? <MiniInspectorControl /> : null}
    </View>
  );
};
