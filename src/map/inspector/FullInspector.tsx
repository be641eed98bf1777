import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { InspectorListItem } from '@/chart/inspector/contentParts';
import { type SheetMoves, useBeginAtTop } from '@/chart/modes/sheetRow';
import { chartItemOf } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getFeaturesAroundMode } from '@/chart/selection/selectionSelectors';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getValidLocation } from '@/core/location/locationState';
import { getAutoRouteAverageCruiseSpeedSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import {
  GorlinIcon,
  GorlinIcons,
  GorlinSection,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { i18n, t } from '@/i18n/texts';
import { getShortReadableDate } from '@/measures/readable';
import { ActionBar } from './ActionBar';
import { NearbyItemsInspector } from './NearbyItemsInspector';
import { useInspectedItem } from './useInspectedItem';
import { type Figure, getSummary } from './wayThere';

/** Blocks of figures side by side, each figure over its label. */
const SummaryRow = ({ blocks }: { blocks: Figure[][] }) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={rowStyles.row}>
      {blocks.map((figures) => (
        <View key={figures[0]?.label} style={rowStyles.block}>
          {figures.map(({ value, label }) => (
            <View key={label} style={rowStyles.figure}>
              <GorlinText variant={TextVariant.Display5}>{value}</GorlinText>
              <GorlinText variant={TextVariant.Label1Bold} color={subOn}>
                {label}
              </GorlinText>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
};

const rowStyles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: 16, paddingVertical: 8 },
  block: { flex: 1, flexDirection: 'row', justifyContent: 'center', gap: 8 },
  figure: { alignItems: 'center' },
});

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

const dateOf = (date: string) => getShortReadableDate(date, true, i18n);

/** When an item came to be and when it was changed last, as far as that is known. */
export const GeneralInfo = ({ created_at, updated_at }: SelectedItem) =>
  created_at || updated_at ? (
    <>
      <GorlinSection title={t('general_info')} />
      {created_at ? (
        <InspectorListItem itemLabel={t('date_created')} value={dateOf(created_at)} isBoldValue={false} />
      ) : null}
      {updated_at ? (
        <InspectorListItem
          itemLabel={t('date_edited')}
          value={dateOf(updated_at)}
          isBoldValue={false}
          dividerAbove={Boolean(created_at)}
        />
      ) : null}
    </>
  ) : null;

/** Everything about what is selected, or its neighbours of one kind. */
export const FullInspector = ({ scrollContainerTo }: Partial<SheetMoves>) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const item = useInspectedItem();
  const group = useSelector(getFeaturesAroundMode);

  // Of a place that is saved meanwhile, the cloud's id alone is new. Points and chart objects have none.
  const identity = item?.client_id || item?._id || item?.geometry;
  useBeginAtTop(scrollContainerTo, identity, group);

  if (!item) {
    return null;
  }
  const { Content } = chartItemOf(item) ?? {};
  return (
    <View style={[styles.body, { backgroundColor: surface }]}>
      {group ? (
        <NearbyItemsInspector group={group} />
      ) : (
        <>
          <FullInspectorCommonContent selectedItem={item} />
          <View style={styles.content}>
            <Suspense>{Content ? <Content selectedItem={item} /> : null}</Suspense>
          </View>
          <GeneralInfo {...item} />
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({ body: { flexGrow: 1 }, content: { paddingVertical: 8 } });
