import { useMemo, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import type { Size } from '@/chart/camera/viewport';
import { useSheetWidth } from '@/chart/modes/useSheetWidth';
import { getIsLandscape, getIsTablet } from '@/core/deviceState/screen';
import type { Surface } from '../selectionFrame';

/** Points of a map's left that the sheet covers. It stands below the map of an upright phone. */
export const useCoveredWidth = () => {
  const isTablet = useSelector(getIsTablet);
  const isOver = useSelector(getIsLandscape) || isTablet;
  const sheetWidth = useSheetWidth();
  const { left } = useSafeAreaInsets();
  return isOver ? left + sheetWidth : 0;
};

/** The part of the screen that a map fills; nothing until it is laid out. */
export const useSurface = () => {
  const isLandscape = useSelector(getIsLandscape);
  const isTablet = useSelector(getIsTablet);
  const covered = useCoveredWidth();
  const [size, setSize] = useState<Size>();
  const surface = useMemo(
    (): Surface | undefined => size && { ...size, isLandscape, isTablet, covered },
    [size, isLandscape, isTablet, covered],
  );
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const { width, height } = layout;
    if (width > 0 && height > 0 && (width !== size?.width || height !== size.height)) {
      setSize({ width, height });
    }
  };
  return { surface, onLayout };
};
