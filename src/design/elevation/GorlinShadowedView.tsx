/*
 * Puts the shadow last in the style array, so that it beats the caller's own shadow and zIndex.
 */
import { View, type ViewProps } from 'react-native';
import { getShadowStyleObj, type ShadowElevation } from './shadows';

interface Props extends ViewProps {
  shadowElevation?: ShadowElevation;
}

export const GorlinShadowedView = ({ shadowElevation, style, ...view }: Props) => (
  <View {...view} style={[style, getShadowStyleObj(shadowElevation)]} />
);
