import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonList } from '@/ui/guide/ButtonList';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperDivider, PaperIcon, PaperText } from '@/ui/paper';
import { MenuItem } from './MenuItem';

const { primary, secondary } = ButtonStyleType;

interface EmptyProps {
  disabledScan?: boolean;
  onScanAgain: () => void;
  onChangeNetwork: () => void;
}

export const NoDevicesFound = ({ disabledScan = false, onScanAgain, onChangeNetwork }: EmptyProps) => (
  <TrollingMotorGuideScreen
    title={t('no_device_found')}
    detailInfo={t('tarq_no_device_found_detail')}
    buttons={[
      { text: t('scan_again'), style: primary, disabled: disabledScan, onPress: onScanAgain },
      { text: t('change_network'), style: secondary, disabled: disabledScan, onPress: onChangeNetwork },
    ]}
    contentStyle={styles.picture}
  >
    <PaperIcon name="wifi-off" size={120} />
  </TrollingMotorGuideScreen>
);

interface Props {
  devices: readonly { name: string; model: string }[];
  onScanAgain: () => void;
  onNext: () => void;
  onChangeNetwork: () => void;
}

/** The chartplotters that will be in the report. */
export const TarqScannedDevices = ({ devices, onScanAgain, onNext, onChangeNetwork }: Props) => (
  <TrollingMotorGuideScreen
    title={t('discovered_devices')}
    detailInfo={t('discovered_devices_will_be_included')}
    bottomPanel={
      <BottomPanel
        isHorizontal
        buttons={[
          { text: t('scan_again'), style: secondary, onPress: onScanAgain },
          { text: t('continue'), style: primary, onPress: onNext },
        ]}
      />
    }
  >
    <ButtonList
      containerStyle={styles.change}
      buttons={[{ text: t('change_network'), onPress: onChangeNetwork }]}
    />
    <PaperDivider style={styles.divider} />
    <PaperText role="heading" style={styles.heading}>
      {t('chartplotters')}
    </PaperText>
    {devices.map(({ name, model }, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: two units may have one name.
      <MenuItem key={`${name} ${place}`} title={name} details={[model]} />
    ))}
  </TrollingMotorGuideScreen>
);

const styles = StyleSheet.create({
  picture: { justifyContent: 'center' },
  change: { width: '100%' },
  divider: { width: '100%', marginVertical: 12 },
  heading: { alignSelf: 'flex-start', fontSize: 16, fontWeight: '500' },
});
