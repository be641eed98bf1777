import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { GorlinHeader, type GorlinTheme } from '@/design';

interface NavigationBarOptions {
  backButton?: boolean;
  closeButton?: boolean;
  title?: string;
  description?: string;
  /** For a screen that doesn't reach the top of the display. */
  removeInsets?: boolean;
}

const HEIGHT = 64;

/**
 * The usual header of a screen, for its `navigation.setOptions`. Without a button the navigator draws its own,
 * in the theme's colours.
 */
export const getGorlinNavigationBar = (
  { gorlinChips }: Pick<GorlinTheme, 'gorlinChips'>,
  { backButton, closeButton, title, description, removeInsets }: NavigationBarOptions,
  navigation: { goBack: () => void },
) => {
  const goBack = () => navigation.goBack();
  // A phone's own header takes the colour alone; its height is the system's.
  const headerStyle = { backgroundColor: gorlinChips.UI1Default.surface, height: HEIGHT };
  return {
    headerStyle,
    headerShadowVisible: false,
    headerTintColor: gorlinChips.Base.on,
    ...(backButton && {
      header: () => (
        <GorlinHeader
          title={title}
          description={description}
          backAction={goBack}
          ignoreSafeArea={removeInsets}
        />
      ),
    }),
    ...(closeButton && { header: () => <GorlinHeader closeAction={goBack} /> }),
  } satisfies NativeStackNavigationOptions;
};
