import { useMemo, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useSelector } from 'react-redux';
import type { Size } from '@/chart/camera/viewport';
import { getIsLandscape, getIsTablet } from '@/core/deviceState/screen';
import type { Surface } from '../selectionFrame';

/** The part of the screen that a map fills; nothing until it is laid out. */
export const useSurface = () => {
  const isLandscape = useSelector(getIsLandscape);
  const isTablet = useSelector(getIsTablet);
  const [size, setSize] = useState<Size>();
  const surface = useMemo(
    (): Surface | undefined => size && { ...size, isLandscape, isTablet },
    [size, isLandscape, isTablet],
  );
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const { width, height } = layout;
    if (width > 0 && height > 0 && (width !== size?.width || height !== size.height)) {
      setSize({ width, height });
    }
  };
  return { surface, onLayout };
};
