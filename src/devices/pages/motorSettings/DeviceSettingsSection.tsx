/*
 * Turns one setting into its control, chosen by the setting's type: a heading, a radio group, a
 * slider, or one or two dropdowns. The shown value is read from settingsMap by getSectionValue in
 * each render, and a choice leaves through onChange without being stored here. The only state kept
 * is whether the explanation of a title is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinDropdown,
  GorlinIconButton,
  GorlinIcons,
  GorlinRadioGroup,
  GorlinSection,
  GorlinSlider,
  GorlinSvg,
  GorlinText,
  TextVariant,
} from '@/design';
import { t } from '@/i18n/texts';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';
import { InfoModal } from './InfoModal';
import type { ButtonSetting, Setting, SettingOption } from './motorSettings';
import { getSectionValue } from './sectionValue';
import type { SettingChange } from './useBLESettings';

const ICON = 32;

/**
 * Translates at each call, so the labels follow the current language. An option with a fixed name,
 * such as '24v', passes through untranslated.
 */
const withLabels = (options: readonly SettingOption[]) =>
  options.map((option) => ({
    value: option.value,
    label: 'label' in option ? t(option.label) : option.name,
  }));

/** The name of a setting, with an explanation for whom it says too little. */
const DeviceSettingsSectionTitle = ({ section, value }: { section: Setting; value?: string }) => {
  // Belongs to this one title. The modal is mounted only while the flag is true, and its onDismiss
  // has to set it back.
  const [isExplained, setExplained] = useState(false);
  return (
    <View style={styles.title}>
      <GorlinText variant={TextVariant.BodyBold} style={styles.name}>
        {t(section.title)}
      </GorlinText>
      {section.infoIcon ? (
        <GorlinIconButton
          iconName={GorlinIcons.Info}
          mode={ButtonMode.Text}
          color={ButtonColor.Neutral}
          size={ButtonSize.Small}
          accessibilityLabel={`${t(section.title)}, ${t('information')}`}
          onPress={() => setExplained(!isExplained)}
        />
      ) : null}
      {value ? (
        <GorlinText variant={TextVariant.Display4} style={styles.value}>
          {value}
        </GorlinText>
      ) : null}
      {isExplained ? <InfoModal section={section} onDismiss={() => setExplained(false)} /> : null}
    </View>
  );
};

interface Props {
  section: Setting;
  /** The place of the peripheral whose buttons these are; none for the motor's own settings. */
  deviceIndex?: number | undefined;
  /**
   * The motor's whole report rather than this setting's value; getSectionValue picks the entry by
   * key and, for buttons, by deviceIndex.
   */
  settingsMap: MotorSettings;
  disabled: boolean;
  onChange: (change: SettingChange) => void;
}

/** What a button does, or what it does when it is pressed shortly and long. */
const ButtonFunctions = ({
  section,
  deviceIndex,
  settingsMap,
  disabled,
  onChange,
}: Props & { section: ButtonSetting }) => {
  const { key, title, svg, options } = section;
  // A pair of s and l for 'selection_short_and_long', otherwise a single value. Its shape, not the
  // type, decides below between two dropdowns and one.
  const value = getSectionValue(settingsMap, section, deviceIndex);
  const data = withLabels(options);
  // Makes one handler per dropdown. choose(true) adds isLongPress; choose() spreads undefined,
  // which leaves the property out altogether. Choosing 7 for a long press of the remote's second
  // button sends key 'remote_button_2', newValue 7, the deviceIndex and isLongPress true.
  const choose = (isLongPress?: true) => (chosen: string | number) =>
    onChange({ key, newValue: Number(chosen), deviceIndex, ...(isLongPress && { isLongPress }) });
  return (
    <View style={styles.row}>
      <View style={styles.title}>
        <GorlinSvg xmlSvgSrc={svg} size={ICON} />
        <GorlinText variant={TextVariant.BodyBold} style={styles.name}>
          {t(title)}
        </GorlinText>
      </View>
      {typeof value === 'object' ? (
        <>
          <GorlinDropdown
            title={t('device_setting.short_press')}
            data={data}
            defaultValue={value.s}
            disabled={disabled}
            onChangeItem={choose()}
          />
          <GorlinDropdown
            title={t('device_setting.long_press')}
            data={data}
            defaultValue={value.l}
            disabled={disabled}
            onChangeItem={choose(true)}
          />
        </>
      ) : (
        <GorlinDropdown data={data} defaultValue={value} disabled={disabled} onChangeItem={choose()} />
      )}
    </View>
  );
};

/** One setting of a motor, or of what is attached to it. It tells each change, and shows what the motor reports. */
export const DeviceSettingsSection = (props: Props) => {
  const { section, deviceIndex, settingsMap, disabled, onChange } = props;
  const { key } = section;
  // Meant for the radio group and the slider, which need a plain number, so a value not yet
  // reported counts as 0. For a button with two functions this would be NaN, but the default
  // branch reads the value anew.
  const value = Number(getSectionValue(settingsMap, section, deviceIndex) ?? 0);
  // Switching on section.type narrows the union, which is what lets each branch read its own
  // fields, such as options or range.
  switch (section.type) {
    case 'separator':
      return <GorlinSection title={t(section.title)} />;
    case 'radio':
      // Only a successful result is passed on. currentValue comes from the settings, so the mark
      // goes back when they do.
      return (
        <View style={styles.row}>
          <DeviceSettingsSectionTitle section={section} />
          <GorlinRadioGroup
            accessibilityLabel={t(section.title)}
            data={withLabels(section.options)}
            currentValue={value}
            disabled={disabled}
            onValueChange={({ result, data }) =>
              result === 'success' && onChange({ key, newValue: Number(data.value) })
            }
          />
        </View>
      );
    case 'slider':
      // Both callbacks send the same key: during the drag with isLongPress true, on release
      // without it. Here the flag marks a value that is still moving, not a long press. The tests
      // expect a single setBoatScale order after the release, so dropping the flag would make the
      // two indistinguishable.
      return (
        <View style={styles.row}>
          <DeviceSettingsSectionTitle section={section} value={String(value)} />
          <GorlinSlider
            min={section.range[0]}
            max={section.range[1]}
            step={section.step}
            trackMarks={section.trackMarks}
            value={value}
            disabled={disabled}
            accessibilityLabel={t(section.title)}
            onChange={([newValue = 0]) => onChange({ key, newValue, isLongPress: true })}
            onSlidingComplete={([newValue = 0]) => onChange({ key, newValue })}
          />
          <View style={styles.ends}>
            <GorlinSvg xmlSvgSrc={section.minSVG} size={ICON} />
            <GorlinSvg xmlSvgSrc={section.maxSVG} size={ICON} />
          </View>
        </View>
      );
    default:
      // Only the two button types are left here. section is passed again after the spread because
      // props.section still has the wide type.
      return <ButtonFunctions {...props} section={section} />;
  }
};

const styles = StyleSheet.create({
  row: { gap: 8, paddingHorizontal: 16 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48 },
  name: { flexShrink: 1 },
  value: { marginLeft: 'auto' },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
});
