import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GorlinHeader, type GorlinHeaderProps, GorlinShadowedView, useGorlinTheme } from '@/design';
import { useCoveredWidth } from './useSurface';

interface Props {
  header: GorlinHeaderProps;
  /** Under the header. */
  sheet?: ReactNode;
  /** A map. */
  children: ReactNode;
}

/** A map with a fixed sheet: below it on an upright phone, else over its lower left corner. */
export const BottomSheetScreen = ({ header, sheet, children }: Props) => {
  const width = useCoveredWidth();
  const { bottom, left } = useSafeAreaInsets();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const room = { paddingBottom: bottom, paddingLeft: left, backgroundColor: surface };
  return (
    <View style={styles.screen}>
      <View style={styles.content}>{children}</View>
      <GorlinShadowedView shadowElevation="E3" style={[room, width > 0 && [styles.over, { width }]]}>
        <GorlinHeader {...header} ignoreSafeArea useShadow={false} />
        {sheet}
      </GorlinShadowedView>
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1 },
  over: { position: 'absolute', left: 0, bottom: 0 },
});
