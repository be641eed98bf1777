import { StyleSheet, View } from 'react-native';
import type { LiveRouteData } from '@/content/routes/liveRoute/liveRouteData';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { i18n } from '@/i18n/texts';
import { travelDurationTimeString } from '@/measures/readable/durations';
import { computeLengthLabel } from '@/measures/readable/lengths';
import type { DistanceUnit } from '@/measures/units';
import {
  type ComposedTheme,
  getDefaultBoxShadow,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { OrvaneMapOverlayControlBottomRouteInfo as ids } from './mapTestIds';

interface Props {
  data: Pick<LiveRouteData, 'distanceToDest' | 'timeToDest'> | null;
  verticalUnit: DistanceUnit;
  onPress: () => void;
}

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    area: { alignItems: 'center', pointerEvents: 'box-none' },
    pill: {
      ...getDefaultBoxShadow(theme),
      justifyContent: 'center',
      paddingHorizontal: 10,
      paddingVertical: 6,
      borderRadius: 50,
      backgroundColor: theme.colors.primary,
    },
    text: { color: theme.colors.background },
  });

/** What is left of the route that the boat follows. */
export const OrvaneMapOverlayControlBottomRouteInfo = withThemedStyles(createStyles)(function RouteInfo({
  styles,
  data,
  verticalUnit,
  onPress,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  if (!data) {
    return null;
  }
  const distance = computeLengthLabel(data.distanceToDest / 1000, verticalUnit, i18n);
  const label = `${distance} - ${travelDurationTimeString(data.timeToDest, i18n)}`;
  return (
    <View style={styles.area}>
      <TouchSurface style={styles.pill} onPress={onPress}>
        <PaperText style={styles.text} testID={ids.ROUTE_INFO_TEXT}>
          {label}
        </PaperText>
      </TouchSurface>
    </View>
  );
});
