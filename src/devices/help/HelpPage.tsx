import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useGorlinTheme } from '@/design';
import { useDeviceHeader } from '../parts/useDeviceHeader';

const toDevicePage = () => navigationUtils.navigate('DevicePageScreen');

/** The help is left to the device whose page has opened it. */
export const useHelpHeader = (title: string) => useDeviceHeader(title, { onClose: toDevicePage });

/** The ground of a screen that is as long as what stands on it. */
export const HelpPage = ({ children }: { children: ReactNode }) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  const insets = { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 16 };
  return (
    <ScrollView style={{ backgroundColor: surface }} contentContainerStyle={[styles.column, insets]}>
      {children}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingTop: 8 },
});
