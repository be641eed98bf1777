import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useReturn } from '@/core/deviceState/useReturn';
import { getLocationPermissionStatus } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserSettings, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinDivider,
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { READABLE_WIDTH } from '@/design/modal/ModalWindow';
import { i18n, type TextKey, t } from '@/i18n/texts';
import { getUnitAbbreviation } from '@/measures/readable';
import { DISTANCE_UNITS } from '@/measures/units';
import { platform } from '@/platform';
import { ActionModal } from '@/ui/modals/cards/ActionModal';
import { useHideModal } from '@/ui/modals/useHideModal';
import { PaperModal } from '@/ui/paper';
import { getText, getValueInFeet } from './alarmCircle';
import { alarmSoundOf } from './alarmSounds';
import { OrvaneAnchoringAlarm } from './anchoringTestIds';
import { armAnchoring, deactivateAnchoring, leaveAnchoringSetUp } from './editAnchoring';

type Caution = [icon: GorlinIconsType, first: TextKey, second: TextKey];
const CAUTIONS: Caution[] = [
  [GorlinIcons.Plane, 'dont_set_1', 'dont_set_2'],
  Platform.OS === 'web'
    ? [GorlinIcons.Clear, 'keep_page_1', 'keep_page_2']
    : [GorlinIcons.Clear, 'dont_quit_1', 'dont_quit_2'],
  [GorlinIcons.MobileBattery, 'make_sure_1', 'make_sure_2'],
];
const INEXACT: Caution = [GorlinIcons.Locate, 'allow_precise_1', 'allow_precise_2'];
const UNHEARD: Caution = [GorlinIcons.Notification, 'allow_notifications_1', 'allow_notifications_2'];
const ELSEWHERE: Caution = [GorlinIcons.Audio, 'disconnect_speakers_1', 'disconnect_speakers_2'];

/** In the pocket all but the siren is told by notification. In a browser the alarm watches only in front. */
const useIsUnheard = () => {
  const [isUnheard, setUnheard] = useState(false);
  const look = useCallback(() => {
    if (Platform.OS === 'web') return;
    platform()
      .notifications.hasPermission()
      .then((isAllowed) => setUnheard(!isAllowed))
      .catch(dispatchCatchError);
  }, []);
  useEffect(look, [look]);
  // Perhaps from the phone's settings.
  useReturn(look);
  return isUnheard;
};

interface CardProps {
  title: string;
  children: ReactNode;
  onClose: () => void;
}

const Card = ({ title, children, onClose }: CardProps) => {
  const { gorlinChips, roundness } = useGorlinTheme().theme;
  return (
    <PaperModal
      aria-label={title}
      visible
      showCloseButton={false}
      containerStyle={[
        styles.card,
        { borderRadius: roundness, backgroundColor: gorlinChips.UI1Default.surface },
      ]}
      scrollContentContainerStyle={styles.content}
      onClose={onClose}
    >
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {title}
      </GorlinText>
      {children}
    </PaperModal>
  );
};

/** What the alarm needs of its user. With it, the alarm goes on. */
export const AnchoringAlertCautionModal = () => {
  const dispatch = useAppDispatch();
  const isInexact = useSelector(getLocationPermissionStatus) === 'limited';
  const cautions = [
    ...CAUTIONS,
    ...(isInexact ? [INEXACT] : []),
    ...(useIsUnheard() ? [UNHEARD] : []),
    ...(Platform.OS === 'ios' ? [ELSEWHERE] : []),
  ];
  const arm = () => dispatch(armAnchoring());
  return (
    <Card title={t('anchor_caution')} onClose={arm}>
      {cautions.map(([icon, first, second], index) => (
        <View key={first}>
          {index > 0 ? <GorlinDivider /> : null}
          <View style={styles.caution}>
            <GorlinIcon name={icon} />
            <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
              {t(first) + t(second)}
            </GorlinText>
          </View>
        </View>
      ))}
      <GorlinButton
        text={t('i_understand')}
        shape={ButtonTextShape.Lozenge}
        testID={OrvaneAnchoringAlarm.CLOSE_ALARM_CAUTION_POPUP}
        onPress={arm}
      />
    </Card>
  );
};

const Confirmation = ({ label, onYes }: { label: TextKey; onYes: () => void }) => (
  <ActionModal
    label={t(label)}
    firstActionLabel={t('user_no')}
    secondActionLabel={t('yes')}
    onClose={useHideModal()}
    onSecondAction={onYes}
  />
);

export const AnchoringDeactivateConfirmationModal = () => {
  const dispatch = useAppDispatch();
  return (
    <Confirmation
      label="deactivate_anchor_alarm_confirmation"
      onYes={() => dispatch(deactivateAnchoring())}
    />
  );
};

export const AnchoringSetupLeaveConfirmationModal = () => {
  const dispatch = useAppDispatch();
  return <Confirmation label="anchor_setup_leave" onYes={() => dispatch(leaveAnchoringSetUp())} />;
};

const toSettings = () => navigationUtils.navigate('SettingsAnchoringAlarm');

export const AnchoringSettingsRedirectModal = () => (
  <ActionModal
    label={t('anchor_settings_redirection_title')}
    description={t('anchor_settings_redirection_body')}
    firstActionLabel={t('not_now')}
    secondActionLabel={t('continue')}
    onClose={useHideModal()}
    onSecondAction={toSettings}
  />
);

const useSummary = (): [label: TextKey, value: string][] => {
  const { lineType, boatLength, whenToAlert, alarmThreshold, sound } =
    useSelector(getUserSettings).anchorAlertSettings;
  const unit = useSelector(getVerticalUnitsSetting) ?? DISTANCE_UNITS.METERS;
  const abbreviation = getUnitAbbreviation(unit, i18n);
  const rode = { chain: [t('chain')], rope: [t('rope')], chain_rope: [t('chain'), t('rope')] }[lineType];
  return [
    ['anchor_rode', rode.join(' + ')],
    ['boat_length', `${getValueInFeet(unit, boatLength)}${abbreviation}`],
    ['when_to_alert', getText('when_vessel_short', getValueInFeet(unit, whenToAlert), abbreviation)],
    ['mobile_device_battery_alert', `${t('below')} ${alarmThreshold}%`],
    ['alarm_sound', alarmSoundOf(sound).title],
  ];
};

/** The settings as they are, before a new alarm. */
export const AnchoringSettingsSummaryModal = () => {
  const hide = useHideModal();
  const { Base } = useGorlinTheme().theme.gorlinChips;
  return (
    <Card title={t('anchor_settings_summary_title')} onClose={hide}>
      {useSummary().map(([label, value]) => (
        <View key={label}>
          <View style={styles.row}>
            <GorlinText variant={TextVariant.BodyRegular} style={styles.side}>
              {t(label)}
            </GorlinText>
            <GorlinText
              variant={TextVariant.BodyRegular}
              color={Base.subOn}
              style={[styles.side, styles.value]}
            >
              {value}
            </GorlinText>
          </View>
          <GorlinDivider />
        </View>
      ))}
      <View style={styles.buttons}>
        <GorlinButton
          text={t('edit_route_confirmation_modal_modify')}
          mode={ButtonMode.Outline}
          shape={ButtonTextShape.Lozenge}
          containerStyle={styles.text}
          onPress={() => {
            hide();
            toSettings();
          }}
        />
        <GorlinButton
          text={t('skip')}
          shape={ButtonTextShape.Lozenge}
          containerStyle={styles.text}
          onPress={hide}
        />
      </View>
    </Card>
  );
};

const styles = StyleSheet.create({
  card: { width: '90%', maxWidth: READABLE_WIDTH },
  content: { padding: 16, gap: 16 },
  caution: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingTop: 16 },
  text: { flex: 1 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 16, paddingBottom: 12 },
  side: { flexShrink: 1, maxWidth: '60%' },
  value: { textAlign: 'right' },
  buttons: { flexDirection: 'row', gap: 12 },
});
