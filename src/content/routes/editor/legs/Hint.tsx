import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinButton,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';

interface Props {
  /** Without it there is the action alone, on one line. */
  description?: string;
  title?: string;
  actionText?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Moves the arrow, or turns it. */
  arrowStyle?: StyleProp<ViewStyle>;
  isVisible?: boolean;
  /** From the bubble's left edge; without it the arrow stands at its beginning. */
  arrowLeftPosition?: number;
  marginTop?: number;
  onAction?: () => void;
  onClose: () => void;
}

const stylesOf = perTheme(({ gorlinChips: { UIInvertedDefault }, roundness }: GorlinTheme) =>
  StyleSheet.create({
    bubble: {
      ...getShadowStyleObj('E1'),
      position: 'absolute',
      zIndex: 1,
      flexDirection: 'row-reverse',
      alignItems: 'center',
      paddingLeft: 16,
      borderWidth: 1,
      borderRadius: roundness,
      borderColor: UIInvertedDefault.strokeOn,
      backgroundColor: UIInvertedDefault.surface,
    },
    texts: { flexShrink: 1, flexGrow: 1 },
    told: { paddingVertical: 8 },
    action: { alignSelf: 'flex-start' },
    arrow: {
      position: 'absolute',
      bottom: -20,
      borderLeftWidth: 14,
      borderRightWidth: 14,
      borderTopWidth: 24,
      borderLeftColor: 'transparent',
      borderRightColor: 'transparent',
      borderTopColor: UIInvertedDefault.surface,
    },
  }),
);

/** A bubble that points at what it tells of, until it is closed. */
export const Hint = ({
  description,
  title,
  actionText,
  containerStyle,
  arrowStyle,
  isVisible = false,
  arrowLeftPosition = 0,
  marginTop = -100,
  onAction,
  onClose,
}: Props) => {
  const { theme } = useGorlinTheme();
  const styles = stylesOf(theme);
  const { on } = theme.gorlinChips.UIInvertedDefault;
  if (!isVisible) {
    return null;
  }
  return (
    <View style={[styles.bubble, { marginTop }, containerStyle]}>
      <View style={[styles.arrow, arrowLeftPosition !== 0 && { left: arrowLeftPosition }, arrowStyle]} />
      <GorlinIconButton
        iconName={GorlinIcons.Cross}
        mode={ButtonMode.Text}
        color={ButtonColor.Inverted}
        accessibilityLabel={t('close')}
        onPress={onClose}
      />
      <View style={[styles.texts, description && styles.told]}>
        {title ? (
          <GorlinText variant={TextVariant.Label1Bold} color={on}>
            {title}
          </GorlinText>
        ) : null}
        {description ? (
          <GorlinText variant={TextVariant.Label1Regular} color={on} numberOfLines={2}>
            {description}
          </GorlinText>
        ) : null}
        {actionText && onAction ? (
          <GorlinButton
            text={actionText}
            size={ButtonSize.Small}
            color={ButtonColor.Inverted}
            mode={ButtonMode.Text}
            labelAt="left"
            containerStyle={styles.action}
            onPress={() => {
              onAction();
              onClose();
            }}
          />
        ) : null}
      </View>
    </View>
  );
};
