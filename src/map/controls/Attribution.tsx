import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapStyleTypes } from '@/chart/camera/mapSelectors';
import { MapStyleType } from '@/chart/camera/mapState';
import { t } from '@/i18n/texts';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({ text: { padding: 1, fontSize: 6, lineHeight: 8, color: colors.textAttribution } });

/** Whose data the chart is made of. */
export const OrvaneMapControlBottomAttribution = withThemedStyles(createStyles)(function Attribution({
  styles,
}: ThemedStyles<ReturnType<typeof createStyles>>) {
  const hasSatellite = useSelector(getMapStyleTypes).includes(MapStyleType.Satellite);
  const year = new Date().getFullYear();
  return (
    <PaperText style={styles.text}>
      {t(hasSatellite ? 'map_copyright_satellite_enabled' : 'map_copyright', { year })}
    </PaperText>
  );
});
