import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonAddPellarNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';

interface Props {
  step: number;
  info: TextKey;
  picture: ImageSourcePropType;
  done: TextKey;
  onDone: () => void;
}

/** What to press on the motor's foot pedal so that it lets a phone in. */
export const PairingStep = ({ step, info, picture, done, onDone }: Props) => {
  useNavigationOptions(commonAddPellarNavigationOptions);
  return (
    <TrollingMotorGuideScreen
      step={stepLine(step, 5)}
      title={t('ble_connection_step2_title')}
      detailInfo={t(info)}
      primaryButton={{ text: t(done), onPress: onDone }}
      secondaryButton={useSupportButton('help')}
    >
      <Image source={picture} resizeMode="contain" style={[styles.picture, usePictureStyle()]} />
    </TrollingMotorGuideScreen>
  );
};

const styles = StyleSheet.create({ picture: { width: '100%', maxWidth: 360, height: 240 } });
