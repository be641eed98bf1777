import { type ComponentType, useEffect } from 'react';
import { platform } from '@/platform';

/** Takes the launch picture away once the component is there. */
export const withDismissSplashScreen =
  <Props extends object>(Component: ComponentType<Props>) =>
  (props: Props) => {
    useEffect(() => platform().splash.hide(), []);
    return <Component {...props} />;
  };
