import { Pressable, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  TitleText,
  useGorlinTheme,
} from '@/design';
import { i18n, type TextKey, t } from '@/i18n/texts';
import { getUnitAbbreviation } from '@/measures/readable';
import { DISTANCE_UNITS } from '@/measures/units';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { getShownLength } from './alarmCircle';
import {
  getAnchoringAlarmDepth,
  getAnchoringAlarmIsEnabled,
  getAnchoringAlarmRadius,
  getAnchoringAlarmRadiusEditMode,
} from './anchoringState';
import { OrvaneAnchoringAlarm } from './anchoringTestIds';
import { cancelAnchoring, openAnchoring } from './editAnchoring';

/** Among the buttons of the chart: the way to the alarm, and the sign that it is on. */
export const AnchoringMainControl = () => {
  const dispatch = useAppDispatch();
  const isEnabled = useSelector(getAnchoringAlarmIsEnabled);
  return (
    <GorlinIconButton
      iconName={GorlinIcons.Anchor}
      color={isEnabled ? ButtonColor.BrandPrinciple : ButtonColor.UI1}
      accessibilityLabel={t(isEnabled ? 'active_anchor_alarm' : 'set_up_anchor_alarm')}
      testID={OrvaneAnchoringAlarm.ANCHORING_ALARM_ICON}
      onPress={() => dispatch(openAnchoring())}
    />
  );
};

export const AnchoringHeaderTitle = () => (
  <TitleText variant={TextVariant.Header1} numberOfLines={2}>
    {t(useSelector(getAnchoringAlarmIsEnabled) ? 'active_anchor_alarm' : 'set_anchor_alarm')}
  </TitleText>
);

export const AnchoringHeaderSubTitle = () => {
  const isEnabled = useSelector(getAnchoringAlarmIsEnabled);
  const isEdited = useSelector(getAnchoringAlarmRadiusEditMode);
  const unit = useSelector(getVerticalUnitsSetting) ?? DISTANCE_UNITS.METERS;
  const radius = useSelector(getAnchoringAlarmRadius);
  const depth = useSelector(getAnchoringAlarmDepth);
  const length = (name: TextKey, metres: number) =>
    `${t(name)} - ${getShownLength(unit, metres)}${getUnitAbbreviation(unit, i18n)}`;
  return isEnabled && !isEdited ? (
    <GorlinText variant={TextVariant.Label1Regular} numberOfLines={1} style={styles.subtitle}>
      {`${length('alert_radius', radius)}, ${length('sorting_option_depth', depth)}`}
    </GorlinText>
  ) : null;
};

export const AnchoringHeaderIcon = () => {
  const { PositiveActive, Base } = useGorlinTheme().theme.gorlinChips;
  const isEnabled = useSelector(getAnchoringAlarmIsEnabled);
  return (
    <View style={styles.icon}>
      <GorlinIcon name={GorlinIcons.Anchor} color={isEnabled ? PositiveActive.surface : Base.on} />
    </View>
  );
};

export const AnchoringCloseButton = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.Cross}
      mode={ButtonMode.Text}
      color={ButtonColor.Neutral}
      accessibilityLabel={t('close')}
      onPress={() => dispatch(cancelAnchoring())}
    />
  );
};

/** Of an alarm that is on: off with it, or change it. */
export const AnchoringDeactivationInspector = () => {
  const dispatch = useAppDispatch();
  const { NegativeTranslucentDefault } = useGorlinTheme().theme.gorlinChips;
  const choice = (
    iconName: typeof GorlinIcons.Power | typeof GorlinIcons.Edit,
    color: ButtonColor,
    label: TextKey,
    onPress: () => void,
  ) => (
    // The words are part of the button for a finger, and no second button for a keyboard or a screen reader.
    <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={styles.choice}>
      <GorlinIconButton
        iconName={iconName}
        color={color}
        size={ButtonSize.Medium}
        mode={ButtonMode.Outline}
        accessibilityLabel={t(label)}
        testID={OrvaneAnchoringAlarm.DEACTIVATE_ANCHOR_BUTTON}
        onPress={onPress}
      />
      <GorlinText
        variant={TextVariant.Label1Regular}
        color={color === ButtonColor.Negative ? NegativeTranslucentDefault.on : undefined}
        style={styles.label}
      >
        {t(label)}
      </GorlinText>
    </Pressable>
  );
  return (
    <View style={styles.choices}>
      {choice(GorlinIcons.Power, ButtonColor.Negative, 'deactivate_anchor_alarm', () =>
        dispatch(showModal(ModalType.AnchoringDeactivateConfirmation)),
      )}
      {choice(GorlinIcons.Edit, ButtonColor.Neutral, 'edit_alarm_settings', () =>
        dispatch(setMapOverlayRootMode(ROOT_MODE.ANCHORING_ALARM_POSITIONING)),
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  icon: { marginRight: 8 },
  subtitle: { opacity: 0.6 },
  choices: { flexDirection: 'row', width: '70%', alignSelf: 'center', paddingVertical: 8 },
  choice: { flex: 1, alignItems: 'center', gap: 8 },
  label: { textAlign: 'center' },
});
