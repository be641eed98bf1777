import { StyleSheet, View } from 'react-native';
import type { ShownCamera } from '@/chart/camera/camera';
import type { DistanceUnit } from '@/measures/units';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { getRuler } from './ruler';

interface Props {
  mapCamera: ShownCamera;
  verticalUnits: DistanceUnit;
  testID: string;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    container: { height: 15, pointerEvents: 'none' },
    line: { height: 15, borderBottomWidth: 1, borderRightWidth: 1, borderColor: colors.textAttribution },
    label: {
      position: 'absolute',
      top: 0,
      left: 0,
      paddingBottom: 10,
      fontSize: 8,
      lineHeight: 12,
      color: colors.textAttribution,
    },
  });

export const OrvaneMapControlsScaleBar = withThemedStyles(createStyles)(function ScaleBar({
  styles,
  mapCamera: { center, zoom = 0 },
  verticalUnits,
  testID,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { width, label } = getRuler(center?.[1] ?? 0, zoom, verticalUnits);
  return (
    <View style={styles.container} testID={computeTestID(testID, label)}>
      <View style={[styles.line, { width }]} testID={computeTestID(testID, verticalUnits)} />
      <PaperText style={styles.label} numberOfLines={1}>
        {label}
      </PaperText>
    </View>
  );
});
