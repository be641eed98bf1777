import { type ComponentType, lazy } from 'react';
import { SHOW_DESIGN_SHOWCASE_BUILD } from '@/core/config/buildSettings';
import { SHOW_GORLIN_SHOWCASE, SHOW_IN_BUILD_PACKAGE_SHOWCASE } from '@/core/developer/switches';
import { RootNavigation } from './RootNavigation';

type Load = () => Promise<{ default: ComponentType }>;

/**
 * Galleries that can stand in the place of the application. Whoever builds one puts `() => import('…')` into its
 * line; until then its switches show the application.
 */
const SHOWCASES: Record<'screens' | 'design', Load | null> = {
  screens: null,
  design: () => import('@/devtools/showcase/GorlinShowcaseUI'),
};

const wanted = () => {
  if (SHOW_IN_BUILD_PACKAGE_SHOWCASE) {
    return SHOWCASES.screens;
  }
  return SHOW_DESIGN_SHOWCASE_BUILD || SHOW_GORLIN_SHOWCASE ? SHOWCASES.design : null;
};
const showcase = wanted();

/** What everything else is drawn in: chosen once, by how the application was built. */
export const RootComponent: ComponentType = showcase ? lazy(showcase) : RootNavigation;
