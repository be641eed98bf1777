import { StyleSheet, View } from 'react-native';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { StyledButton, TextLink } from '@/ui/guide/buttonLooks';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { type ComposedTheme, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { raisedGround } from '@/ui/paper/theme/raisedGround';
import {
  retryConnectionToManagedMfd,
  showManagedMfdNetworkDetailsScreen,
} from '../managed/managedChartplotter';
import { useManagedNetwork } from './useManagedNetwork';

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    card: { width: '100%', gap: 12, padding: 16, borderRadius: theme.roundness, ...raisedGround(theme) },
    ssid: { fontSize: 16, fontWeight: '500' },
  });

/** All but the last four of its characters. */
const masked = (passphrase: string) => passphrase.replace(/.(?=.{4})/g, '•');

/** The Wi-Fi that the application knows for the managed unit, and the ways on. */
const NetworkDetailsCard = withThemedStyles(createStyles)(function NetworkDetailsCard({
  theme: _theme,
  styles,
}: ThemedStyles<ReturnType<typeof createStyles>>) {
  const dispatch = useAppDispatch();
  const { ssid, passphrase } = useManagedNetwork();
  const retry = () => {
    dispatch(retryConnectionToManagedMfd());
  };
  return (
    <View style={styles.card}>
      <PaperText style={styles.ssid}>{ssid}</PaperText>
      {passphrase ? <PaperText>{masked(passphrase)}</PaperText> : null}
      <StyledButton text={t('retry')} style={ButtonStyleType.primary} onPress={retry} />
      <TextLink text={t('update_network_details')} onPress={showManagedMfdNetworkDetailsScreen} />
    </View>
  );
});

const MfdCannotFindDeviceScreen = () => (
  <TrollingMotorGuideScreen
    title={t('cannot_find_device')}
    detailInfo={t('cannot_find_device_body')}
    quaternaryButton={{
      text: t('connect_to_different_network'),
      onPress: showManagedMfdNetworkDetailsScreen,
    }}
  >
    <NetworkDetailsCard />
  </TrollingMotorGuideScreen>
);
export default MfdCannotFindDeviceScreen;
