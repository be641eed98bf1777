import { memo, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/i18n/texts';
import { ButtonColor, ButtonMode, ButtonSize, ButtonTextShape } from '../buttons/buttonOptions';
import { GorlinIconButton } from '../buttons/GorlinIconButton';
import { GorlinButton } from '../buttons/GorlinTextButton';
import { getShadowStyleObj } from '../elevation/shadows';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '../icons';
import { GorlinDivider } from '../list/GorlinDivider';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import type { GorlinTheme } from '../theme/themes';
import { GorlinRipple } from '../touch/GorlinRipple';
import { holdsControls, namesSurface } from '../touch/holdsControls';
import { noticeMarkColor, type ToastColor } from './noticeColors';
import { useSpoken } from './useSpoken';

interface Props {
  label?: string;
  secondaryText?: string;
  /** Shows the second text to its end. Otherwise it has two lines. */
  isWhole?: boolean;
  iconName?: GorlinIconsType;
  /** On the button. */
  actionText?: string;
  color?: ToastColor;
  /** The button stands below the texts, as wide as the card. */
  withButton?: boolean;
  /** Of the frame around the card. */
  wrapperStyle?: StyleProp<ViewStyle>;
  /** A press on the card. */
  onAction?: () => void;
  /** A press on the button. Without a text for it, that is a cross. */
  onClose?: () => void;
}

/** The lines are lower than the letters: the last one would lose the lower ends of its own. */
const WHOLE_LETTERS = { paddingBottom: 3, marginBottom: -3 };

const createStyles = (theme: GorlinTheme, color: ToastColor) => {
  const { UI1Default } = theme.gorlinChips;
  return StyleSheet.create({
    wrapper: { width: '100%', alignItems: 'center', paddingHorizontal: 12 },
    card: {
      width: '100%',
      maxWidth: 370,
      backgroundColor: UI1Default.surface,
      ...getShadowStyleObj('E2'),
      // Toasts lie on each other: the outline tells them apart where no shadow falls.
      outlineWidth: 1,
      outlineStyle: 'solid',
      outlineColor: UI1Default.strokeOn,
    },
    row: { flexDirection: 'row' },
    bar: {
      width: 8,
      borderTopLeftRadius: 5,
      borderBottomLeftRadius: 5,
      backgroundColor: noticeMarkColor(theme, color),
    },
    content: { flex: 1, minHeight: 80, justifyContent: 'center' },
    message: { flexDirection: 'row', alignItems: 'center' },
    indented: { marginLeft: 10 },
    icon: { marginLeft: 16 },
    texts: { flex: 1, marginLeft: 16, marginVertical: 16 },
    // Otherwise the button keeps them from the edge.
    alone: { marginRight: 16 },
    label: { lineHeight: 22, ...WHOLE_LETTERS },
    secondary: { lineHeight: 20, ...WHOLE_LETTERS },
    // The button keeps its label from the texts by itself. Half of that room is enough, and narrow phones need it.
    action: { marginRight: 8, marginLeft: -12 },
    close: { marginRight: 4 },
    button: { marginVertical: 16, marginHorizontal: 24 },
  });
};

export const GorlinToast = memo(function GorlinToast({
  label,
  secondaryText,
  isWhole = false,
  iconName,
  actionText,
  color = 'info',
  withButton = false,
  wrapperStyle,
  onAction,
  onClose,
}: Props) {
  const { theme } = useGorlinTheme();
  const { Base, UI1Default } = theme.gorlinChips;
  const styles = useMemo(() => createStyles(theme, color), [theme, color]);
  const isBesideButton = actionText ? !withButton : Boolean(onClose);

  const spoken = useSpoken([label, secondaryText], color === 'negative');

  return (
    <View {...spoken} style={[styles.wrapper, wrapperStyle]}>
      <GorlinRipple
        {...holdsControls}
        disabled={!onAction}
        rippleColor={Base.surface}
        borderRadius={theme.roundness}
        containerStyle={styles.card}
        style={styles.row}
        onPress={onAction}
      >
        <View style={styles.bar} />
        <View style={styles.content}>
          <View style={[styles.message, withButton && styles.indented]}>
            {iconName ? <GorlinIcon name={iconName} size={28} containerStyle={styles.icon} /> : null}
            <View {...(onAction && namesSurface)} style={[styles.texts, !isBesideButton && styles.alone]}>
              <GorlinText variant={TextVariant.BodyMedium} numberOfLines={2} style={styles.label}>
                {label}
              </GorlinText>
              {secondaryText ? (
                <GorlinText
                  variant={TextVariant.Label1Regular}
                  color={UI1Default.subOn}
                  numberOfLines={isWhole ? undefined : 2}
                  style={styles.secondary}
                >
                  {secondaryText}
                </GorlinText>
              ) : null}
            </View>
            {actionText && !withButton ? (
              <GorlinButton
                mode={ButtonMode.Text}
                text={actionText}
                containerStyle={styles.action}
                onPress={onClose}
              />
            ) : null}
            {!actionText && onClose ? (
              <GorlinIconButton
                iconName={GorlinIcons.Cross}
                mode={ButtonMode.Text}
                color={ButtonColor.UI1}
                accessibilityLabel={t('close')}
                containerStyle={styles.close}
                onPress={onClose}
              />
            ) : null}
          </View>
          {actionText && withButton ? (
            <>
              <GorlinDivider />
              <GorlinButton
                color={ButtonColor.Neutral}
                size={ButtonSize.Small}
                shape={ButtonTextShape.Lozenge}
                text={actionText}
                containerStyle={styles.button}
                onPress={onClose}
              />
            </>
          ) : null}
        </View>
      </GorlinRipple>
    </View>
  );
});
