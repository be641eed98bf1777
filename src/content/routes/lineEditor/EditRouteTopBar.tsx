import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getHeaderHeight } from '@/chart/modes/layout';
import { t } from '@/i18n/texts';
import {
  type ComposedTheme,
  PaperIconButton,
  PaperProgress,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { alpha } from '@/ui/paper/theme/colorTools';
import { OrvaneRoutesEditRouteTopBar } from '../routeTestIds';

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    header: { flexDirection: 'row', alignItems: 'center', height: 62 },
    title: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
    titleText: { fontSize: 20, fontWeight: '500', textAlign: 'center' },
    progress: { position: 'absolute', left: 0, right: 0, bottom: 0 },
    bar: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: colors.background },
    strip: {
      position: 'absolute',
      top: '100%',
      left: 0,
      right: 0,
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: alpha(colors.background, 0.8),
      pointerEvents: 'none',
    },
  });

interface HeaderProps {
  title: string;
  onBackPress: () => void;
  testID?: string;
  isLoading?: boolean;
  online?: boolean;
}

/** The header of a chart that isn't the main one. */
export const OrvaneMapOverlaySecondaryHeader = withThemedStyles(createStyles)(function SecondaryHeader({
  theme,
  styles,
  title,
  onBackPress,
  testID,
  isLoading = false,
  online = false,
}: HeaderProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <View style={styles.header}>
      <View style={styles.title}>
        <PaperText style={styles.titleText}>{title}</PaperText>
      </View>
      <PaperIconButton
        iconName="arrow-left"
        color={theme.colors.textSecondary}
        accessibilityLabel={t('back')}
        testID={testID}
        onPress={onBackPress}
      />
      {online && isLoading ? (
        <View style={styles.progress}>
          <PaperProgress />
        </View>
      ) : null}
    </View>
  );
});

interface Props {
  isNew: boolean;
  /** Stands under the bar, where the figures at the screen's foot have gone. */
  summary?: string;
  onBackPress: () => void;
}

export const EditRouteTopBar = withThemedStyles(createStyles)(function EditRouteTopBar({
  styles,
  isNew,
  summary,
  onBackPress,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top, minHeight: getHeaderHeight() }]}>
      <OrvaneMapOverlaySecondaryHeader
        title={t(isNew ? 'create_route' : 'edit_route')}
        onBackPress={onBackPress}
        testID={OrvaneRoutesEditRouteTopBar.BACK_BUTTON}
      />
      {summary ? (
        <View style={styles.strip}>
          <PaperText>{summary}</PaperText>
        </View>
      ) : null}
    </View>
  );
});
