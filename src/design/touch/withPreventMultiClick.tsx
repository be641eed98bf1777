import { type ComponentType, memo, useCallback, useLayoutEffect, useRef } from 'react';
import { nameOf } from '../theme/withTheme';

/** A second press within this time comes from an unsteady hand, not from a wish. */
const WINDOW_MS = 300;

/** The guarded handler stays the same function for good, so a new one from the owner redraws nothing. */
const useGuarded = (handler: unknown) => {
  const latest = useRef(handler);
  useLayoutEffect(() => {
    latest.current = handler;
  });
  const opensAt = useRef(Number.NEGATIVE_INFINITY);
  return useCallback((...event: unknown[]) => {
    // Not the time of day: at sea the clock jumps when it is set by satellite.
    const now = performance.now();
    if (now < opensAt.current || typeof latest.current !== 'function') return;
    opensAt.current = now + WINDOW_MS;
    latest.current(...event);
  }, []);
};

/** Lets one press through and drops those that follow it too soon. Wrap twice to guard two handlers. */
export const withPreventMultiClick = <Props extends object>(
  Control: ComponentType<Props>,
  handlerName: string = 'onPress',
) => {
  const Guarded = (props: Props) => {
    const handler: unknown = Reflect.get(props, handlerName);
    const guarded = useGuarded(handler);
    return <Control {...props} {...(handler ? { [handlerName]: guarded } : undefined)} />;
  };
  Guarded.displayName = `withPreventMultiClick(${nameOf(Control)})`;
  return memo(Guarded);
};
