/*
 * Turns a level into the style of its shadow, from a table built once when the module loads. The
 * same objects are handed out each time, so callers must not change them.
 */
import { StyleSheet, type ViewStyle } from 'react-native';

export type ShadowElevation = 'E1' | 'E2' | 'E3' | 'E4';

// A shadowed view also stands above its unshadowed siblings.
const shadow = (depth: number, shadowOpacity: number, shadowRadius: number): ViewStyle => ({
  shadowOffset: { width: 0, height: Math.floor(depth / 2) },
  shadowOpacity,
  shadowRadius,
  elevation: depth,
  shadowColor: '#000',
  zIndex: 999,
});

/**
 * The offset is half the depth, rounded down: 9 gives 4 and 24 gives 12.
 */
const SHADOWS: Readonly<Record<ShadowElevation, ViewStyle>> = {
  E1: shadow(4, 0.23, 2.62),
  E2: shadow(9, 0.32, 5.46),
  E3: shadow(16, 0.44, 10.32),
  E4: shadow(24, 0.58, 16),
};

const NO_SHADOW: ViewStyle = {};

export const getShadowStyleObj = (elevation?: ShadowElevation): ViewStyle =>
  elevation ? SHADOWS[elevation] : NO_SHADOW;

export const createShadowStyle = (elevation?: ShadowElevation) =>
  StyleSheet.create({ shadowStyle: getShadowStyleObj(elevation) });
