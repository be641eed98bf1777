import { memo, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { platform } from '@/platform';
import type { DateTimeMode } from '@/platform/dateTimePicker/dateTimePicker';
import { GorlinIcon, GorlinIcons } from '../icons';
import { GorlinModal } from '../modal/GorlinModal';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { GorlinRipple } from '../touch/GorlinRipple';
import { dateText } from './dateText';

interface Props {
  mode?: DateTimeMode;
  /** The language of the date and of the picker. */
  locale?: string;
  /** In place of the usual format. */
  formatOptions?: Intl.DateTimeFormatOptions;
  onChangeDate: (date: Date) => void;
  /** The labels that take and drop what the picker shows. */
  primaryActionLabel: string;
  secondaryActionLabel: string;
  containerStyles?: StyleProp<ViewStyle>;
}

export const GorlinDatePicker = memo(function GorlinDatePicker({
  mode = 'date',
  locale = 'en-en',
  formatOptions,
  onChangeDate,
  primaryActionLabel,
  secondaryActionLabel,
  containerStyles,
}: Props) {
  const { gorlinChips, dark, fonts } = useGorlinTheme().theme;
  const { UI1Default, UI1Pressed, UI2Default } = gorlinChips;
  const [shown, setShown] = useState(() => new Date());
  // What the picker has been turned to since it was opened; nothing while it is closed.
  const [pending, setPending] = useState<Date>();
  const latest = useMemo(() => (mode === 'date' ? new Date() : undefined), [mode]);
  const text = dateText(shown, mode, locale, formatOptions);

  const close = () => setPending(undefined);
  const choose = (date: Date) => {
    close();
    setShown(date);
    onChangeDate(date);
  };

  const openPicker = (value: Date) => {
    const { isDialog, Picker } = platform().dateTimePicker;
    const picker = (
      <Picker
        mode={mode}
        value={value}
        locale={locale}
        latest={latest}
        label={text}
        confirmLabel={primaryActionLabel}
        cancelLabel={secondaryActionLabel}
        isOnDark={dark}
        color={UI1Default.on}
        fontFamily={fonts.regular}
        onChange={(date) => {
          // A dialog has asked for its buttons already.
          if (isDialog) date ? choose(date) : close();
          else if (date) setPending(date);
        }}
      />
    );
    return isDialog ? (
      picker
    ) : (
      <GorlinModal
        primaryActionLabel={primaryActionLabel}
        secondaryActionLabel={secondaryActionLabel}
        onPrimaryAction={() => choose(value)}
        onSecondaryAction={close}
        onRequestClose={close}
      >
        {picker}
      </GorlinModal>
    );
  };

  return (
    <>
      <GorlinRipple
        rippleColor={UI1Pressed.strokeOn}
        borderRadius={8}
        containerStyle={[styles.field, { backgroundColor: UI1Default.surface }, containerStyles]}
        style={[styles.row, { borderColor: UI2Default.strokeOn }]}
        onPress={() => setPending(shown)}
      >
        <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1} style={styles.text}>
          {text}
        </GorlinText>
        <GorlinIcon name={mode === 'date' ? GorlinIcons.CalendarWeek : GorlinIcons.Clock} />
      </GorlinRipple>
      {pending && openPicker(pending)}
    </>
  );
});

const styles = StyleSheet.create({
  // As high as the row, also where the height around it follows from its content.
  field: { flex: 1, minHeight: 48, maxHeight: 48 },
  row: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 8,
  },
  text: { flexShrink: 1 },
});
