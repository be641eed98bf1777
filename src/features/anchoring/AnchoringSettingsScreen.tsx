import { type RouteProp, useRoute } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserSettings, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { type AnchorLine, LineType } from '@/core/settings/userSettings';
import { useAppDispatch } from '@/core/store/hooks';
import {
  GorlinCard,
  GorlinIcons,
  GorlinRadioGroup,
  GorlinSliderWithDescription,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getUnitAbbreviation } from '@/measures/readable';
import { DISTANCE_UNITS } from '@/measures/units';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { ScreenFooter } from '@/ui/screens/ScreenFooter';
import { useHeader } from '@/ui/screens/useHeader';
import { getText, getValueInFeet } from './alarmCircle';
import { alarmSoundOf } from './alarmSounds';
import { useAnchoringSettings } from './anchoringSettings';

const isLine = (value: unknown): value is AnchorLine => Object.values<unknown>(LineType).includes(value);

/** What the alarm has to know of the boat and its phone. */
const AnchoringSettingsScreen = () => {
  useHeader(t('anchor_alarm'));
  const { params } = useRoute<RouteProp<{ Settings?: { previous_screen?: string } }, 'Settings'>>();
  const isFromSettings = params?.previous_screen === 'SettingsScreen';
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const unit = useSelector(getVerticalUnitsSetting) ?? DISTANCE_UNITS.METERS;
  const { sound } = useSelector(getUserSettings).anchorAlertSettings;
  const { values, set, reject } = useAnchoringSettings();

  const abbreviation = getUnitAbbreviation(unit, i18n);
  const length = (feet: number) => getValueInFeet(unit, feet);
  const explain = (
    modal: typeof ModalType.AnchorBatteryWarning | typeof ModalType.AnchorSilentAndFlightMode,
  ) => ({
    actionLabel: t('what_is_this'),
    secondaryActionHandler: () => dispatch(showModal(modal)),
  });
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <ScrollView
        contentContainerStyle={[styles.list, { paddingBottom: bottom + (isFromSettings ? 16 : 96) }]}
      >
        <View>
          <GorlinText variant={TextVariant.BodyRegular}>{t('anchor_rode')}</GorlinText>
          <GorlinRadioGroup
            accessibilityLabel={t('anchor_rode')}
            currentValue={values.lineType}
            data={[
              { value: LineType.CHAIN, label: t('chain') },
              { value: LineType.CHAIN_ROPE, label: `${t('chain')} + ${t('rope')}` },
              { value: LineType.ROPE, label: t('rope') },
            ]}
            onValueChange={({ result, data }) => {
              if (result === 'success' && isLine(data.value)) set('lineType', data.value);
            }}
          />
        </View>
        <GorlinSliderWithDescription
          title={t('boat_length')}
          min={1}
          max={100}
          step={1}
          value={values.boatLength}
          valueToDisplay={`${length(values.boatLength)} ${abbreviation}`}
          onChange={(value) => set('boatLength', value)}
        />
        <GorlinSliderWithDescription
          {...explain(ModalType.AnchorSilentAndFlightMode)}
          title={t('alert_trigger_title')}
          description={getText('when_vessel', length(values.whenToAlert), abbreviation)}
          min={-99}
          max={99}
          step={1}
          startFromZero
          value={values.whenToAlert}
          valueToDisplay={`${length(values.whenToAlert)} ${abbreviation}`}
          onChange={(value) => set('whenToAlert', value)}
        />
        <GorlinSliderWithDescription
          {...explain(ModalType.AnchorBatteryWarning)}
          title={t('mobile_device_battery_alert')}
          description={t('alarm_when', { battery: values.alarmThreshold })}
          min={0}
          max={100}
          step={1}
          value={values.alarmThreshold}
          valueToDisplay={`${values.alarmThreshold} %`}
          onChange={(value) => set('alarmThreshold', value)}
        />
        <GorlinCard
          title={t('alarm_sound')}
          subtitle={alarmSoundOf(sound).title}
          iconName={GorlinIcons.ChevronRight}
          onPress={() => navigationUtils.navigate('SettingsAnchoringAlarmSound')}
        />
      </ScrollView>
      {isFromSettings ? null : (
        <ScreenFooter
          primaryAction={navigationUtils.goBack}
          secondaryAction={() => {
            reject();
            navigationUtils.goBack();
          }}
        />
      )}
    </View>
  );
};
export default AnchoringSettingsScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16, gap: 24 },
});
