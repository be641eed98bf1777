import { memo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { selectItemAndGoBack } from '@/chart/modes/overlayActions';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getValidLocation } from '@/core/location/locationState';
import { getSpeedUnit } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getSubtitleDistance } from '@/measures/readable';
import { getComputedSpeedString } from '@/measures/units';
import {
  PaperEmptyListView,
  PaperIcon,
  PaperText,
  PaperTouchableRipple,
  withPreventMultiClick,
} from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { useHeader } from '@/ui/screens/useHeader';
import { OrvaneRadarListItemWithoutHOC as ids } from './trafficTestIds';
import { getRadarFilteredVesselsAndSortedByLocation, VESSEL_SPEED_TRESHOLD } from './vessels';

/** The glyphs point to the north-east; a square stands on its corner. */
const VESSEL_ICON_STILL_ROTATION_OFFSET = 45;

const PressableRow = withPreventMultiClick(PaperTouchableRipple);

const OrvaneRadarListItem = memo(function OrvaneRadarListItem({ vessel }: { vessel: SelectedItem }) {
  const { magenta, textSecondary, divider } = useComposedTheme().colors;
  const dispatch = useAppDispatch();
  const speedUnit = useSelector(getSpeedUnit);
  const boat = useSelector(getValidLocation);
  const { name, speed = 0, heading = 0, geometry } = vessel;
  const isMoving = speed > VESSEL_SPEED_TRESHOLD;
  const turn = isMoving ? heading - VESSEL_ICON_STILL_ROTATION_OFFSET : VESSEL_ICON_STILL_ROTATION_OFFSET;
  const point = geometry?.type === 'Point' ? geometry : null;
  const distance = getSubtitleDistance({ geometry: point }, boat, i18n);
  return (
    <PressableRow onPress={() => dispatch(selectItemAndGoBack(vessel))}>
      <View style={styles.row}>
        <View style={[styles.mark, { borderColor: divider }]}>
          <View testID={ids.AIS_LIST_ITEM} style={{ transform: [{ rotate: `${turn}deg` }] }}>
            <PaperIcon name={isMoving ? 'near-me' : 'square'} size={isMoving ? 24 : 14} color={magenta} />
          </View>
        </View>
        <View style={styles.texts}>
          <PaperText numberOfLines={1} style={styles.name}>
            {name}
          </PaperText>
          <PaperText numberOfLines={1} style={{ color: textSecondary }}>
            {`${getComputedSpeedString(speed, speedUnit, i18n)} – ${distance}`}
          </PaperText>
        </View>
      </View>
    </PressableRow>
  );
});

/** The vessels around, the nearest first. */
const RadarListScreen = () => {
  useHeader(t('vessels'));
  const vessels = useSelector(getRadarFilteredVesselsAndSortedByLocation);
  const isOnline = useSelector(getIsInternetReachable);
  const { Background } = useGorlinTheme().theme.gorlinChips;
  return (
    <FlatList
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={styles.list}
      data={vessels}
      keyExtractor={({ _id = '' }) => _id}
      getItemLayout={(_data, index) => ({ length: HEIGHT, offset: HEIGHT * index, index })}
      ListEmptyComponent={
        isOnline ? (
          <PaperEmptyListView tip={t('no_vessels_tip')} caption={t('no_vessels_caption')} />
        ) : (
          <PaperEmptyListView tip={t('no_internet_description')} caption={t('no_internet_title')} />
        )
      }
      renderItem={({ item }) => <OrvaneRadarListItem vessel={item} />}
    />
  );
};
export default RadarListScreen;

const HEIGHT = 64;
const styles = StyleSheet.create({
  list: { flexGrow: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  row: { height: HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 16 },
  mark: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1 },
  name: { fontWeight: 'bold' },
});
