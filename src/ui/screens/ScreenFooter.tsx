import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  ButtonColor,
  type ButtonMode,
  ButtonTextShape,
  GorlinButton,
  type GorlinTheme,
  type WithGorlinStylesType,
  withThemedStyles,
} from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { alpha } from '../paper/theme/colorTools';

interface Props {
  /** Without an action there is no button. */
  primaryAction?: () => void;
  primaryLabel?: string;
  primaryDisabled?: boolean;
  primaryMode?: ButtonMode;
  primaryColor?: ButtonColor;
  secondaryAction?: () => void;
  secondaryLabel?: string;
  secondaryMode?: ButtonMode;
  secondaryColor?: ButtonColor;
  containerStyle?: StyleProp<ViewStyle>;
}

const createStyles = ({ gorlinChips: { UI1Default, Background } }: GorlinTheme) =>
  StyleSheet.create({
    bar: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      flexDirection: 'row',
      justifyContent: 'center',
      gap: 12,
      padding: 16,
      paddingTop: 32,
      pointerEvents: 'box-none',
      [Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage']:
        `linear-gradient(${alpha(UI1Default.surface, 0)}, ${Background.surface} 30%)`,
    },
    // Together as wide as the forms above them.
    button: { flex: 1, maxWidth: 302 },
  });

// A second press would leave the next screen as well.
const FooterButton = withPreventMultiClick(GorlinButton);

/** The buttons at the foot of a screen. What scrolls there fades out above them. */
export const ScreenFooter = withThemedStyles(createStyles)(function ScreenFooter({
  styles,
  primaryAction,
  primaryLabel = t('done'),
  primaryDisabled = false,
  primaryMode,
  primaryColor,
  secondaryAction,
  secondaryLabel = t('cancel'),
  secondaryMode,
  secondaryColor = ButtonColor.Inverted,
  containerStyle,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) {
  const { bottom } = useSafeAreaInsets();
  const look = { shape: ButtonTextShape.Lozenge, containerStyle: styles.button };
  return (
    <View style={[styles.bar, { paddingBottom: bottom + 16 }, containerStyle]}>
      {secondaryAction ? (
        <FooterButton
          {...look}
          text={secondaryLabel}
          mode={secondaryMode}
          color={secondaryColor}
          onPress={secondaryAction}
        />
      ) : null}
      {primaryAction ? (
        <FooterButton
          {...look}
          text={primaryLabel}
          mode={primaryMode}
          color={primaryColor}
          disabled={primaryDisabled}
          onPress={primaryAction}
        />
      ) : null}
    </View>
  );
});
