import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getMapIsRegionChanging } from '@/chart/camera/mapSelectors';
import { MEASUREMENT_DISTANCE_BOTTOM_BAR_HEIGHT } from '@/chart/modes/layout';
import { MapOverlayHelperText } from '@/chart/view/MapOverlayHelperText';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonSize,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { getDistanceForCoordinates } from '@/measures/geodesy';
import { getDynamicRoundedDistance } from '@/measures/units';
import { closeMeasureDistanceMode } from './measureDistanceMode';
import { getMeasureDistancePoints, getWasPointAdded } from './measureDistanceState';
import { addMeasureDistancePoint, moreActions, undoMeasureDistancePoint } from './measureDistanceSteps';
import { BottomBar, OrvaneMapOverlaySelectionHeader } from './measureDistanceTestIds';

/** How long the line is, and the button that fixes the next point. */
export const MeasureDistanceBar = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { bottom } = useSafeAreaInsets();
  const unit = useSelector(getVerticalUnitsSetting);
  const points = useSelector(getMeasureDistancePoints);
  const isMoving = useSelector(getMapIsRegionChanging);
  const length = getDynamicRoundedDistance(getDistanceForCoordinates(points, unit), unit);
  return (
    <View style={[styles.bar, { backgroundColor: surface, paddingBottom: bottom }]}>
      <GorlinText variant={TextVariant.Display5} testID={BottomBar.DISTANCE_TEXT}>
        {`${length.value} ${length.unit}`}
      </GorlinText>
      <View style={styles.add}>
        <GorlinIconButton
          iconName={GorlinIcons.Add}
          size={ButtonSize.Large}
          color={ButtonColor.UI1}
          disabled={isMoving}
          accessibilityLabel={t('add_point')}
          testID={BottomBar.ADD_ICON}
          onPress={() => dispatch(addMeasureDistancePoint())}
        />
        <GorlinText variant={TextVariant.Label1Regular} style={isMoving && styles.faded}>
          {t('add_point')}
        </GorlinText>
      </View>
    </View>
  );
};

/** Tells a newcomer how to go on. */
export const MeasureDistanceTip = () =>
  useSelector(getWasPointAdded) ? null : (
    <MapOverlayHelperText
      text={t('measure_distance_tip')}
      style={styles.tip}
      testID={BottomBar.HELPER_TEXT}
    />
  );

export const MeasureDistanceHeader = () => {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.header}>
      <GorlinIconButton
        iconName={GorlinIcons.Cross}
        color={ButtonColor.UI1}
        accessibilityLabel={t('close')}
        testID={OrvaneMapOverlaySelectionHeader.ARROW_LEFT}
        onPress={() => dispatch(closeMeasureDistanceMode())}
      />
      <View style={styles.actions}>
        <GorlinIconButton
          iconName={GorlinIcons.Return}
          color={ButtonColor.UI1}
          accessibilityLabel={t('routing_editor_undo')}
          testID={OrvaneMapOverlaySelectionHeader.UNDO}
          onPress={() => dispatch(undoMeasureDistancePoint())}
        />
        <GorlinIconButton
          iconName={GorlinIcons.Utility}
          color={ButtonColor.UI1}
          accessibilityLabel={t('more')}
          testID={OrvaneMapOverlaySelectionHeader.TREE_DOTS_BUTTON}
          onPress={() => dispatch(moreActions())}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: MEASUREMENT_DISTANCE_BOTTOM_BAR_HEIGHT,
    paddingHorizontal: 16,
  },
  add: { alignItems: 'center' },
  faded: { opacity: 0.8 },
  tip: { marginBottom: 12 },
  header: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 8 },
  actions: { flexDirection: 'row', gap: 8 },
});
