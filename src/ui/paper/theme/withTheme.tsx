import { type ComponentType, memo } from 'react';
import { perTheme } from '@/design/theme/perTheme';
import { nameOf } from '@/design/theme/withTheme';
import { type ComposedTheme, useComposedTheme } from './composedTheme';

export interface ThemeProp {
  theme: ComposedTheme;
}

export interface ThemedStyles<Styles> extends ThemeProp {
  styles: Styles;
}

/** Hands the control the theme in force, or the one that its owner gives it. */
export const withTheme = <Props extends object>(Control: ComponentType<Props & ThemeProp>) => {
  const Themed = (props: Props & Partial<ThemeProp>) => {
    const theme = useComposedTheme();
    return <Control {...props} theme={props.theme ?? theme} />;
  };
  Themed.displayName = `withTheme(${nameOf(Control)})`;
  return memo(Themed);
};

/** Hands the control the theme in force and the factory's styles, made once for each theme. */
export const withThemedStyles = <Styles extends object>(createStyles: (theme: ComposedTheme) => Styles) => {
  const stylesOf = perTheme(createStyles);

  return <Props extends object>(Control: ComponentType<Props & ThemedStyles<Styles>>) => {
    const Styled = (props: Props & ThemeProp) => <Control {...props} styles={stylesOf(props.theme)} />;
    Styled.displayName = `withThemedStyles(${nameOf(Control)})`;
    return withTheme<Props>(Styled);
  };
};
