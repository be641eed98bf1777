import { type ComponentType, memo } from 'react';
import { useGorlinTheme } from './GorlinThemeContext';
import type { GorlinTheme } from './themes';

export interface ThemeProp {
  theme: GorlinTheme;
}

/** The name under which a wrapped control shows in developer tools and in React's own messages. */
export const nameOf = (control: { displayName?: string; name?: string }) =>
  control.displayName || control.name || 'Control';

/** Hands the control the theme in force, or the one that its owner gives it. */
export const withTheme = <Props extends object>(Control: ComponentType<Props & ThemeProp>) => {
  const Themed = (props: Props & Partial<ThemeProp>) => {
    const { theme } = useGorlinTheme();
    return <Control {...props} theme={props.theme ?? theme} />;
  };
  Themed.displayName = `withTheme(${nameOf(Control)})`;
  return memo(Themed);
};
