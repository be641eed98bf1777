/*
 * Lists the downloaded areas, with their state and total size, and offers to add, open, update,
 * delete and export them. What is shown comes from selectors on the store, and presses dispatch
 * actions, so the list changes when the store does. The header is not part of the rendered tree:
 * an effect hands it to the navigator, and does so again when the list becomes empty or stops
 * being so.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getIsOfflinePacks, getOfflinePackMode, OfflinePackMode } from '@/chart/engine/telvarState';
import { getIsExportOfflinePacksEnabled } from '@/core/remoteFlags/remoteFlags';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinHeader,
  GorlinIconButton,
  GorlinIcons,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { zorvikIsRegistered } from '@/devices/registry/registrySelectors';
import { t } from '@/i18n/texts';
import { Popups } from '@/ui/popups/Popups';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { exportAreas } from '../exportAreas';
import {
  deleteAllOfflinePacks,
  openOfflineMaps,
  pauseOfflinePacks,
  selectOfflinePackAndNavigate,
  updateAllMaps,
} from '../offlineMapsActions';
import { getDownloadedPacks, getTotalSize } from '../offlineMapsState';
import { getPackProcessTypeString, type OfflinePack } from '../offlinePack';
import { sortFunc } from '../sortPacks';
import { ContextMenu } from './ContextMenu';
import { OfflineMapItemIcon } from './OfflineMapItemIcon';
import { OfflineMapsListIds } from './testIds';

/**
 * All four have to hold, or the export section is not rendered at all: offline packs are
 * available, at least one is listed, the remote flag is on, and zorvikIsRegistered agrees.
 */
const getCanExport = (state: RootState) =>
  getIsOfflinePacks(state) &&
  getDownloadedPacks(state).length > 0 &&
  getIsExportOfflinePacksEnabled(state) &&
  zorvikIsRegistered(state);

/**
 * One button starts and stops the export; the mode in the store decides which, so no state is kept
 * here and the button is right again when the screen is reopened.
 */
const ExportAreas = () => {
  const dispatch = useAppDispatch();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const mode = useSelector(getOfflinePackMode);
  const isExporting = mode === OfflinePackMode.EXPORTING;
  const press = () => {
    // A running export is stopped by the same action that pauses packs, which is told the mode it
    // has to end.
    if (isExporting) dispatch(pauseOfflinePacks(mode));
    else dispatch(exportAreas());
  };
  // The button is disabled during a download only. It has to stay enabled during an export, or
  // there would be no way to stop it here.
  return (
    <>
      <View style={[styles.band, { backgroundColor: Background.surface }]} />
      <View style={styles.exports}>
        <GorlinButton
          text={t(isExporting ? 'offline_packs.stop_exporting_areas' : 'offline_packs.export_areas')}
          iconName={isExporting ? GorlinIcons.Stop : GorlinIcons.Export}
          mode={ButtonMode.Outline}
          shape={ButtonTextShape.Lozenge}
          disabled={mode === OfflinePackMode.DOWNLOADING}
          onPress={press}
        />
        <GorlinText variant={TextVariant.Label2} style={styles.centered}>
          {t('offline_packs.export_areas_detail')}
        </GorlinText>
      </View>
    </>
  );
};

const OfflineMapItem = ({ pack }: { pack: OfflinePack }) => {
  const { NegativeTranslucentDefault, UI1Default } = useGorlinTheme().theme.gorlinChips;
  // An error is enough by itself, but `paused` counts only while the pack is processing. A pack
  // with `paused` set that is not processing keeps the normal colour.
  const isStopped = pack.error || (pack.processing && pack.paused);
  return (
    <GorlinListItemMiddle
      title={pack.title || pack.name}
      subtitle={getPackProcessTypeString(pack)}
      subtitleColor={isStopped ? NegativeTranslucentDefault.subOn : UI1Default.subOn}
    />
  );
};

/**
 * Serves as the header of the list, so it scrolls with the rows and is absent when there are none.
 * One decimal is shown: 12.34 reads as 12.3.
 */
const TotalSize = () => (
  <GorlinText variant={TextVariant.Separator} style={styles.total}>
    {t('offline_packs.total_data_size', { size: useSelector(getTotalSize).toFixed(1) })}
  </GorlinText>
);

const Empty = () => (
  <View style={styles.empty}>
    <GorlinText
      variant={TextVariant.Subtitle1Regular}
      style={styles.centered}
      testID={OfflineMapsListIds.EMPTY_STATE_ICON}
    >
      {t('offline_packs.offline_maps_empty_title')}
    </GorlinText>
    <GorlinText variant={TextVariant.Label1Regular} style={styles.centered}>
      {t('offline_packs.offline_maps_empty_detail')}
    </GorlinText>
  </View>
);

/** The parts of the chart that the user has on board, or wants to have there. */
const OfflineMapsListScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  // This is the theme's background colour, not the measured Surface of the map screens.
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const packs = useSelector(getDownloadedPacks);
  // The effect depends on this boolean instead of on `packs`, so the progress of a download does
  // not set a new header each time.
  const hasPacks = packs.length > 0;

  // A layout effect runs before the screen is painted, so the navigator's own header does not
  // flash up first.
  useLayoutEffect(() => {
    const items = [
      { title: t('update'), iconName: GorlinIcons.Download, onPress: () => dispatch(updateAllMaps()) },
      {
        title: t('offline_packs.delete_all_areas'),
        iconName: GorlinIcons.Delete,
        onPress: () => dispatch(deleteAllOfflinePacks()),
      },
    ];
    // Without packs the menu gets an empty list, as there would be nothing to update or delete.
    // `hasPacks` is captured by the header function, so it has to stay among the dependencies.
    navigation.setOptions({
      header: () => (
        <GorlinHeader
          title={t('offline_packs.my_offline_charts')}
          backAction={navigation.goBack}
          extraActions={<ContextMenu items={hasPacks ? items : []} />}
        />
      ),
    });
  }, [dispatch, navigation, hasPacks]);

  // The selector for the export section is called on every render, outside of any branch, as hooks
  // must be. The packs are copied before sorting, because `sort` works in place and would change
  // the array that came from the store. Rows are keyed by id, since titles may be equal or change.
  // The padding of 96 below the list lets the last row scroll out from under the add button, which
  // floats 16 above the safe area.
  return (
    <View style={[styles.screen, { backgroundColor: surface }]}>
      {useSelector(getCanExport) ? <ExportAreas /> : null}
      {hasPacks ? (
        <FlatList
          data={[...packs].sort(sortFunc)}
          keyExtractor={({ id }) => id}
          ListHeaderComponent={TotalSize}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + 96 }]}
          renderItem={({ item }) => (
            <GorlinListItem
              leftComponent={<OfflineMapItemIcon pack={item} />}
              middleComponent={<OfflineMapItem pack={item} />}
              testID={computeTestID(OfflineMapsListIds.MAP_ICON, item.title)}
              onPress={() => dispatch(selectOfflinePackAndNavigate(item.id))}
            />
          )}
        />
      ) : (
        <Empty />
      )}
      <Popups containerStyle={styles.popups} />
      <GorlinIconButton
        iconName={GorlinIcons.Add}
        size={ButtonSize.Large}
        shadowElevation="E4"
        accessibilityLabel={t('download_area')}
        containerStyle={[styles.add, { bottom: bottom + 16 }]}
        testID={OfflineMapsListIds.ADD_ICON}
        onPress={() => dispatch(openOfflineMaps())}
      />
    </View>
  );
};
export default OfflineMapsListScreen;

/**
 * `exports` and `list` share a width limit of 640 and are centred, so their edges line up on a
 * wide screen. `popups` and `add` are absolute: they lie over the list and take no room from it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  band: { height: 8 },
  exports: { gap: 8, padding: 16, width: '100%', maxWidth: 640, alignSelf: 'center' },
  centered: { textAlign: 'center' },
  total: { marginHorizontal: 16, marginTop: 16 },
  list: { gap: 8, width: '100%', maxWidth: 640, alignSelf: 'center' },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 32 },
  popups: { position: 'absolute', bottom: 100, width: '100%' },
  add: { position: 'absolute', right: 16 },
});
