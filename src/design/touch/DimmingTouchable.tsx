import { useState } from 'react';
import { TouchSurface, type TouchSurfaceProps } from './TouchSurface';

export interface DimmingTouchableProps extends TouchSurfaceProps {
  /** Opacity while pressed. */
  activeOpacity?: number;
}

/** A touchable that dims while pressed. */
export const DimmingTouchable = ({
  activeOpacity = 0.2,
  style,
  onPressIn,
  onPressOut,
  ...surface
}: DimmingTouchableProps) => {
  const [isPressed, setPressed] = useState(false);
  return (
    <TouchSurface
      {...surface}
      style={isPressed ? [style, { opacity: activeOpacity }] : style}
      onPressIn={(event) => {
        setPressed(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        setPressed(false);
        onPressOut?.(event);
      }}
    />
  );
};
