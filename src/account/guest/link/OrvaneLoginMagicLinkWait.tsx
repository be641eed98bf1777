import { StyleSheet, View } from 'react-native';
import { URLS } from '@/core/config';
import { openUrl } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import {
  type ComposedTheme,
  PaperIcon,
  PaperProgress,
  PaperText,
  PaperTouchableOpacity,
  type ThemedStyles,
  type ThemeProp,
  withTheme,
  withThemedStyles,
} from '@/ui/paper';
import { WaitHeader } from './WaitHeader';

interface ButtonProps {
  type?: 'grey' | 'solid' | 'blue';
  onPress: () => void;
  /** The label. */
  children: string;
  testID?: string;
}

/** A quiet way on: a label with a chevron behind it. */
export const Button = withTheme(function Button({
  theme: { colors },
  type = 'grey',
  onPress,
  children,
  testID,
}: ButtonProps & ThemeProp) {
  const color = { grey: colors.placeholder, solid: colors.white, blue: colors.facebookBlue }[type];
  const isSolid = type === 'solid';
  return (
    <PaperTouchableOpacity
      style={[
        buttonStyles.button,
        isSolid && buttonStyles.solid,
        isSolid && { backgroundColor: colors.accent },
      ]}
      onPress={onPress}
    >
      <PaperText style={[buttonStyles.label, { color }]}>{children}</PaperText>
      <View style={buttonStyles.chevron} testID={testID}>
        <PaperIcon name="chevron-right" size={24} color={color} />
      </View>
    </PaperTouchableOpacity>
  );
});

const buttonStyles = StyleSheet.create({
  button: { marginBottom: 10, paddingVertical: 16, paddingLeft: 3, paddingRight: 40, borderRadius: 4 },
  solid: { paddingLeft: 7 },
  label: { fontSize: 16, lineHeight: 20 },
  chevron: { position: 'absolute', top: 14, right: 6, pointerEvents: 'none' },
});

interface Props {
  isLoading: boolean;
  havePassword: boolean;
  onClose: () => void;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: colors.background },
    content: { alignItems: 'center', paddingTop: 48, paddingHorizontal: 24 },
    plate: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 80,
      height: 80,
      borderRadius: 40,
      backgroundColor: colors.disabled,
    },
    badge: {
      position: 'absolute',
      top: 0,
      right: 0,
      width: 24,
      height: 24,
      borderRadius: 12,
      backgroundColor: colors.red,
    },
    count: { textAlign: 'center', lineHeight: 24, color: colors.white },
    details: { maxWidth: 500, marginVertical: 24, textAlign: 'center', fontSize: 16, lineHeight: 24 },
  });

/** On the badge. */
const NEW_MAILS = 1;

/** Tells where the link is that signs the user in, and that it is at work. */
export const OrvaneLoginMagicLinkWait = withThemedStyles(createStyles)(function OrvaneLoginMagicLinkWait({
  theme: { colors },
  styles,
  isLoading,
  havePassword,
  onClose,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <View style={styles.screen}>
      <WaitHeader onClose={onClose} />
      <PaperProgress indeterminate active={isLoading} />
      <View style={styles.content}>
        <View style={styles.plate}>
          <PaperIcon name="email-outline" size={54} color={colors.background} />
          <View style={styles.badge}>
            <PaperText style={styles.count}>{NEW_MAILS}</PaperText>
          </View>
        </View>
        <PaperText style={styles.details}>{t('check_inbox_details')}</PaperText>
        {havePassword ? null : (
          <Button onPress={() => openUrl(URLS.RESET_PASSWORD_URL_SCHEME)}>
            {t('magic_link_not_working_question')}
          </Button>
        )}
      </View>
    </View>
  );
});
