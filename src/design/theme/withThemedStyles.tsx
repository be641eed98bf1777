import { type ComponentType, memo } from 'react';
import { useGorlinTheme } from './GorlinThemeContext';
import { perTheme } from './perTheme';
import type { GorlinTheme } from './themes';
import { nameOf, type ThemeProp } from './withTheme';

export interface WithGorlinStylesType<Styles = object> extends ThemeProp {
  styles: Styles;
}

/** Hands the control the theme in force and the factory's styles, made once for each theme. */
export const withThemedStyles = <Styles extends object>(createStyles: (theme: GorlinTheme) => Styles) => {
  const stylesOf = perTheme(createStyles);

  return <Props extends object>(Control: ComponentType<Props & WithGorlinStylesType<Styles>>) => {
    const Styled = (props: Props & Partial<ThemeProp>) => {
      const { theme: inForce } = useGorlinTheme();
      const theme = props.theme ?? inForce;
      return <Control {...props} theme={theme} styles={stylesOf(theme)} />;
    };
    Styled.displayName = `withThemedStyles(${nameOf(Control)})`;
    return memo(Styled);
  };
};
