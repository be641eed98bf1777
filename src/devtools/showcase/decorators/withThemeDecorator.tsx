/*
 * Reads the theme and brand knobs, looks up the matching theme and supplies it three ways: through
 * the Gorlin context, through the Paper provider as a composed theme, and as an argument to the
 * story. The ground takes its colour from the same theme, so they all change together.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinThemeType } from '@/design';
import { GorlinThemeContext } from '@/design/theme/GorlinThemeContext';
import { composeTheme } from '@/ui/paper/theme/composedTheme';
import { PaperProvider } from '@/ui/paper/theme/PaperProvider';
import type { Decorator } from '../browser/story';
import { BRANDS, getGorlinThemeByType } from './brandThemes';

const THEME_TYPES = [GorlinThemeType.Light, GorlinThemeType.Dark, GorlinThemeType.Night];

/** The knobs that every story has. */
export const THEME_KNOBS = ['theme', 'brand'] as const;

/** Draws the story in the theme and with the palette that the developer chooses. */
export const withThemeDecorator: Decorator = (story, { knobs }) => {
  // Left alone, the two knobs give the light theme of Tovric.
  const type = knobs.choice(THEME_KNOBS[0], THEME_TYPES, GorlinThemeType.Light);
  const theme = getGorlinThemeByType(type, knobs.choice(THEME_KNOBS[1], BRANDS, 'Tovric'));
  return (
    <GorlinThemeContext value={{ theme }}>
      <View style={[styles.ground, { backgroundColor: theme.gorlinChips.Background.surface }]}>
        <PaperProvider theme={composeTheme(theme)}>{story({ theme })}</PaperProvider>
      </View>
    </GorlinThemeContext>
  );
};

const styles = StyleSheet.create({ ground: { flex: 1 } });
