import { StyleSheet, View } from 'react-native';
import { AppName } from '@/core/config/editions';
import { t } from '@/i18n/texts';
import { StyledButton } from '@/ui/guide/buttonLooks';
import { ButtonStyleType, type GuideButton } from '@/ui/guide/guideButton';
import { margin, textSize } from '@/ui/guide/smallScreen';
import {
  type ComposedTheme,
  PaperActivityIndicator,
  PaperIcon,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { raisedGround } from '@/ui/paper/theme/raisedGround';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { PrimaryButtons } from '@/ui/testIds/devices';
import { DOVRAK_BRAND } from '../device/vocabulary';
import { DeepLinkIntentModalState, type RequiredAction } from '../registry/managedDeviceState';

interface Props {
  deepLinkIntentModalState?: RequiredAction | null;
  updateVersionInfo: { brand: string; model: string; version: string; newVersion: string; size: string };
  onConnectPress: () => void;
  onStartUpdatePress: () => void;
  onUpdateLaterPress: () => void;
  onCloseModalPress: () => void;
}

interface Card {
  title: string;
  body: string;
  content?: { icon: 'alert-circle-outline' | 'check'; text: string } | 'waiting';
  primary?: GuideButton;
  secondary?: GuideButton;
}

const cardOf = ({
  deepLinkIntentModalState,
  updateVersionInfo: { brand: maker, model, version, newVersion, size },
  onConnectPress,
  onStartUpdatePress,
  onUpdateLaterPress,
  onCloseModalPress,
}: Props): Card => {
  const brand = maker === DOVRAK_BRAND ? AppName.Dovrak : maker;
  const connect = { text: t('connect_device'), onPress: onConnectPress };
  const done = { text: 'done', onPress: onCloseModalPress };
  switch (deepLinkIntentModalState) {
    case DeepLinkIntentModalState.devicePaired:
      return {
        title: t('zorvik_device_paired_modal_title'),
        body: t('zorvik_device_paired_modal_body', { brand }),
        primary: connect,
      };
    case DeepLinkIntentModalState.welcomeBack:
      return {
        title: t('welcome_back'),
        body: t('zorvik_deep_link_welcomeback_modal_body', { brand, model }),
        primary: connect,
      };
    case DeepLinkIntentModalState.update_available:
      return {
        title: t('software_update_available'),
        body: t('zorvik_software_update_available_modal_body'),
        content: {
          icon: 'alert-circle-outline',
          text: t('new_update_available', { version: newVersion, size }),
        },
        primary: { text: t('update_now'), onPress: onStartUpdatePress },
        secondary: { text: t('later'), onPress: onUpdateLaterPress },
      };
    case DeepLinkIntentModalState.all_up_to_date:
      return {
        title: t('software_is_up_to_date'),
        body: t('on_the_latest_software_version'),
        content: { icon: 'check', text: `${version} is the latest version` },
        primary: done,
      };
    case DeepLinkIntentModalState.connecting:
      return { title: t('connecting'), body: t('please_wait_a_moment'), content: 'waiting' };
    case DeepLinkIntentModalState.downloading_update:
      return {
        title: t('mfd_update_downloading_info'),
        body: t('mfd_update_downloading_body'),
        primary: done,
      };
    case DeepLinkIntentModalState.connection_error:
      return {
        title: t('zorvik_connection_failure_modal'),
        body: t('zorvik_connection_failure_modal_body'),
        primary: { text: t('ok'), onPress: onCloseModalPress },
      };
    default:
      return { title: t('something_went_wrong'), body: t('please_try_again'), primary: done };
  }
};

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    card: { padding: 20, borderRadius: theme.roundness, ...raisedGround(theme) },
    title: {
      marginTop: margin(10),
      marginBottom: margin(7),
      fontSize: textSize(24, 16),
      fontWeight: '500',
    },
    body: { marginTop: margin(7), marginBottom: margin(15), fontSize: textSize(16, 12) },
    waiting: { marginTop: margin(20) },
    highlight: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: margin(8) },
    highlighted: { flexShrink: 1, fontSize: textSize(16, 12) },
    primary: { marginTop: margin(10), marginBottom: margin(8) },
    secondary: { marginTop: margin(8) },
  });

/** What to do next with a chartplotter that a link or a code has led to. Its owner acts, and takes it away. */
export const DeepLinkIntentModal = withThemedStyles(createStyles)(function DeepLinkIntentModal({
  theme,
  styles,
  ...props
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { title, body, content, primary, secondary } = cardOf(props);
  const color =
    content !== 'waiting' && content?.icon === 'check'
      ? theme.gorlinChips.PositiveTranslucentDefault.on
      : theme.colors.accent;
  return (
    <View style={styles.card}>
      <PaperText role="heading" style={styles.title}>
        {title}
      </PaperText>
      <PaperText style={styles.body}>{body}</PaperText>
      {content === 'waiting' ? (
        <PaperActivityIndicator size={80} color={theme.colors.primary} style={styles.waiting} />
      ) : null}
      {typeof content === 'object' ? (
        <View style={styles.highlight}>
          <PaperIcon name={content.icon} size={20} color={color} />
          <PaperText style={[styles.highlighted, { color }]}>{content.text}</PaperText>
        </View>
      ) : null}
      {primary ? (
        <StyledButton
          {...primary}
          style={ButtonStyleType.inverted}
          containerStyle={styles.primary}
          testID={computeTestID(PrimaryButtons.PRIMARY_BUTTON, primary.text)}
        />
      ) : null}
      {secondary ? <StyledButton {...secondary} containerStyle={styles.secondary} /> : null}
    </View>
  );
});
