import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { PaperIconButton } from '@/ui/paper';
import { resetToSignedOutAction } from '../../startup';

/** Back to where somebody signs in by hand. */
export const useLeaveToSignIn = () => {
  const dispatch = useAppDispatch();
  return useCallback(() => {
    navigationUtils.reset(['SignedOutScreen']);
    dispatch(resetToSignedOutAction());
  }, [dispatch]);
};

/** The way out of a sign-in that runs by itself. */
export const WaitHeader = ({ onClose }: { onClose: () => void }) => (
  <View style={[styles.bar, { height: platform().device.hasNotch() ? 106 : 56 }]}>
    <PaperIconButton iconName="close" accessibilityLabel={t('close')} onPress={onClose} />
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-end', paddingHorizontal: 8, paddingBottom: 6 },
});
