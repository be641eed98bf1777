import { ShowcaseBrowser } from './browser/ShowcaseBrowser';
import { THEME_KNOBS, withThemeDecorator } from './decorators/withThemeDecorator';
import { designStories } from './designStories';
import { withDismissSplashScreen } from './withDismissSplashScreen';

const Showcase = () => (
  <ShowcaseBrowser groups={designStories} decorators={[withThemeDecorator]} sharedKnobs={THEME_KNOBS} />
);

/** All controls of the design system, one story at a time, in place of the application. */
const GorlinShowcaseUI = withDismissSplashScreen(Showcase);
export default GorlinShowcaseUI;
