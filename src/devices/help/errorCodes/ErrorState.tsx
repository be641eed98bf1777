/*
 * Shows a coloured dot, the word for active or solved and, if known, the date. Both the list rows
 * and the error's own screen use it, so the two look alike.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { i18n, t } from '@/i18n/texts';
import { getReadableTime, getShortReadableDate } from '@/measures/readable';
import type { DeviceError } from './errorCodes';

/**
 * Takes milliseconds, as DeviceError keeps them, and formats day and time separately.
 */
const dateText = (date: number) => `${getShortReadableDate(date, false, i18n)} • ${getReadableTime(date)}`;

/** Whether the device still complains, and since when it does or doesn't. */
export const ErrorState = ({ error: { state, date } }: { error: DeviceError }) => {
  const { theme } = useGorlinTheme();
  // Colour and label both follow from this one flag, so they can't disagree. The date is compared
  // with undefined below, so a time of 0 would still be shown.
  const isActive = state === 'active';
  const backgroundColor = markColor(theme, isActive ? 'NegativeDefault' : 'PositiveDefault');
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor }]} />
      <GorlinText variant={TextVariant.Label1Bold}>
        {t(isActive ? 'device_screens.error_code_screen.active' : 'device_screens.error_code_screen.solved')}
      </GorlinText>
      {date === undefined ? null : (
        <GorlinText variant={TextVariant.Label1Regular} color={theme.gorlinChips.UI1Default.subOn}>
          {dateText(date)}
        </GorlinText>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 14, height: 14, borderRadius: 7 },
});
