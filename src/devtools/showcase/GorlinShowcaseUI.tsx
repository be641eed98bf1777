import { ShowcaseBrowser } from './browser/ShowcaseBrowser';
import { THEME_KNOBS, withThemeDecorator } from './decorators/withThemeDecorator';
import { designStories, screenStories } from './designStories';
import { withDismissSplashScreen } from './withDismissSplashScreen';

const GROUPS = [...designStories, ...screenStories];

const Showcase = () => (
  <ShowcaseBrowser groups={GROUPS} decorators={[withThemeDecorator]} sharedKnobs={THEME_KNOBS} />
);

/** The design system's controls and the layouts of many screens, one story at a time, in place of the application. */
const GorlinShowcaseUI = withDismissSplashScreen(Showcase);
export default GorlinShowcaseUI;
