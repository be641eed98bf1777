import { appStories } from './appStories';
import { ShowcaseBrowser } from './browser/ShowcaseBrowser';
import { THEME_KNOBS, withThemeDecorator } from './decorators/withThemeDecorator';
import { withDismissSplashScreen } from './withDismissSplashScreen';

const Showcase = () => (
  <ShowcaseBrowser groups={appStories} decorators={[withThemeDecorator]} sharedKnobs={THEME_KNOBS} />
);

/** The screens of the devices' flows, one story at a time, in place of the application. */
const AppShowcaseUI = withDismissSplashScreen(Showcase);
export default AppShowcaseUI;
