import type { ComponentType } from 'react';
import { SHOW_DESIGN_SHOWCASE_BUILD } from '@/core/config/buildSettings';
import { SHOW_GORLIN_SHOWCASE, SHOW_IN_BUILD_PACKAGE_SHOWCASE } from '@/core/developer/switches';
import { lazyScreen } from '@/core/lazyCode';
import { RootNavigation } from './RootNavigation';

type Load = () => Promise<{ default: ComponentType }>;

/** A gallery that can stand in the place of the application. It is fetched only then. */
export const showcaseOf = (wanted: { screens: boolean; controls: boolean }): Load | undefined => {
  if (wanted.screens) {
    return () => import('@/devtools/showcase/AppShowcaseUI');
  }
  return wanted.controls ? () => import('@/devtools/showcase/GorlinShowcaseUI') : undefined;
};
const showcase = showcaseOf({
  screens: SHOW_IN_BUILD_PACKAGE_SHOWCASE,
  controls: SHOW_DESIGN_SHOWCASE_BUILD || SHOW_GORLIN_SHOWCASE,
});

/** What everything else is drawn in: chosen once, by how the application was built. */
export const RootComponent: ComponentType = showcase ? lazyScreen(showcase) : RootNavigation;
