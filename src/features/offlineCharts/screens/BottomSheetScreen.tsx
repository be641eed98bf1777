import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { BOTTOM_SHEET_WIDTH } from '@/chart/modes/layout';
import { getIsLandscape, getIsTablet } from '@/core/deviceState/screen';
import { GorlinHeader, type GorlinHeaderProps, GorlinShadowedView, useGorlinTheme } from '@/design';

interface Props {
  header: GorlinHeaderProps;
  /** Under the header. */
  sheet?: ReactNode;
  /** A map. */
  children: ReactNode;
}

/** A map with a fixed sheet: below it on an upright phone, else over its lower left corner. */
export const BottomSheetScreen = ({ header, sheet, children }: Props) => {
  const isTablet = useSelector(getIsTablet);
  const isOver = useSelector(getIsLandscape) || isTablet;
  const { width, height } = useWindowDimensions();
  const { bottom, left } = useSafeAreaInsets();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const room = { paddingBottom: bottom, paddingLeft: left, backgroundColor: surface };
  const besides = { width: left + (isTablet ? BOTTOM_SHEET_WIDTH : Math.min(width, height)) };
  return (
    <View style={styles.screen}>
      <View style={styles.content}>{children}</View>
      <GorlinShadowedView shadowElevation="E3" style={[room, isOver && styles.over, isOver && besides]}>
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
