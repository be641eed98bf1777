import { View, type ViewProps } from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';

/** A container in the background colour of the theme. */
export const PaperView = withTheme(function PaperView({ theme, style, ...view }: ViewProps & ThemeProp) {
  return <View {...view} style={[{ backgroundColor: theme.colors.background }, style]} />;
});
