import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

interface Props {
  /** A file of the build, as it is imported. */
  source: string | number;
  style?: StyleProp<ViewStyle>;
}

/** Plays without sound, again and again, and fills its frame. */
export type LoopingVideo = ComponentType<Props>;
