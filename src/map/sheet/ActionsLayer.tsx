import { type LayoutChangeEvent, View } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { getBottomSheetWidth, PADDING_TOP } from '@/chart/modes/layout';
import type { SheetRow } from '@/chart/modes/sheetRow';
import { useGorlinTheme } from '@/design';
import { platform } from '@/platform';
import { OrvaneDefaultBottomMapControls } from '../controls/BottomMapControls';
import { useFadingStyle, useRidingStyle } from './movingStyles';
import { stylesOverrides } from './sheetStyles';

interface ActionsLayerProps {
  row: SheetRow;
  hasSheet: boolean;
  isLandscape: boolean;
  isTablet: boolean;
  isLayerSelectorVisible: boolean;
  /** Off while the sheet hides it. */
  takesTouches: boolean;
  insets: EdgeInsets;
  position: SharedValue<number>;
  /** Without a sheet, what rides on it stands on the bottom bar. */
  bottomBarHeight: number;
  onTopPartHeight: (height: number) => void;
}

/** The controls around the chart: on top, at the side, and on the sheet's upper edge. */
export const ActionsLayer = ({
  row: { TopComponent, SideComponent, hasMapControls = false },
  hasSheet,
  isLandscape,
  isTablet,
  isLayerSelectorVisible,
  takesTouches,
  insets,
  position,
  bottomBarHeight,
  onTopPartHeight,
}: ActionsLayerProps) => {
  const styles = stylesOverrides(useGorlinTheme().theme);
  const isWide = isLandscape || isTablet;
  const { height } = platform().device.screenSize();
  const fading = useFadingStyle(position, height, { hasSheet, isLayerSelectorVisible, isLandscape });
  const riding = useRidingStyle(position, height, hasSheet);
  const width = getBottomSheetWidth();

  return (
    <Animated.View
      pointerEvents={takesTouches ? 'box-none' : 'none'}
      style={[
        styles.fullScreenActions,
        {
          top: insets.top || PADDING_TOP,
          left: insets.left,
          right: insets.right,
          flexDirection: isWide ? 'row' : 'column',
        },
        fading,
      ]}
    >
      {TopComponent ? (
        <View
          style={[styles.touchesThrough, { minWidth: width, maxWidth: width }]}
          onLayout={({ nativeEvent }: LayoutChangeEvent) => onTopPartHeight(nativeEvent.layout.height)}
        >
          <TopComponent />
        </View>
      ) : null}
      {SideComponent || (isWide && hasMapControls) ? (
        <View
          style={
            isWide
              ? // Beside the sheet, also where nothing stands above that.
                [styles.sideContainerLandscape, !TopComponent && { marginLeft: width }]
              : [styles.sideContainer, { width }]
          }
        >
          {SideComponent ? <SideComponent /> : null}
          {isWide && hasMapControls ? (
            <View style={[styles.overflowLandscapeContainer, { bottom: insets.bottom }]}>
              <OrvaneDefaultBottomMapControls />
            </View>
          ) : null}
        </View>
      ) : null}
      {hasMapControls && !isWide ? (
        <Animated.View
          pointerEvents="box-none"
          style={[
            styles.overflowContainer,
            { maxWidth: width, bottom: hasSheet ? 0 : bottomBarHeight },
            riding,
          ]}
        >
          <OrvaneDefaultBottomMapControls />
        </Animated.View>
      ) : null}
    </Animated.View>
  );
};
