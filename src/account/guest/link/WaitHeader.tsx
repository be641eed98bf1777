import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { PaperIconButton } from '@/ui/paper';

/** The way out of a sign-in that runs by itself. */
export const WaitHeader = ({ onClose }: { onClose: () => void }) => (
  <View style={[styles.bar, { height: platform().device.hasNotch() ? 106 : 56 }]}>
    <PaperIconButton iconName="close" accessibilityLabel={t('close')} onPress={onClose} />
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-end', paddingHorizontal: 8, paddingBottom: 6 },
});
