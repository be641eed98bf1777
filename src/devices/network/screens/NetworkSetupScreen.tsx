import { StyleSheet } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinText, TextVariant } from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { PaperKeyboardAwareScrollView } from '@/ui/paper';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { NetworkForm } from './NetworkForm';

const CancelButton = withPreventMultiClick(GorlinButton);

/** Where the user corrects the network of a unit that can't be reached. */
const NetworkSetupScreen = () => {
  useDeviceHeader(t('network_details'));
  return (
    <PaperKeyboardAwareScrollView enableOnAndroid contentContainerStyle={styles.form}>
      <GorlinText variant={TextVariant.BodyBold}>{t('mfd_network_details')}</GorlinText>
      <GorlinText variant={TextVariant.BodyRegular}>{t('mfd_network_details_body')}</GorlinText>
      {/* The screen below has told of the failure that this is about. */}
      <NetworkForm onSaved={navigationUtils.goBack} />
      <CancelButton
        text={t('cancel')}
        mode={ButtonMode.Outline}
        shape={ButtonTextShape.Lozenge}
        onPress={navigationUtils.goBack}
      />
    </PaperKeyboardAwareScrollView>
  );
};
export default NetworkSetupScreen;

const styles = StyleSheet.create({
  form: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16, gap: 16 },
});
