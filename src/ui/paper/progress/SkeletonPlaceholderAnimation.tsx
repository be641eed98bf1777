import type { ReactNode } from 'react';
import { SkeletonPlaceholder } from '@/design/list/SkeletonPlaceholder';
import { type ThemeProp, withTheme } from '../theme/withTheme';

/** Stands in for content that is still loading, in the shapes of the plain views that it is given. */
export const SkeletonPlaceholderAnimation = withTheme(function SkeletonPlaceholderAnimation({
  theme: { colors },
  children,
}: { children?: ReactNode } & ThemeProp) {
  return (
    <SkeletonPlaceholder backgroundColor={colors.backgroundDark} highlightColor={colors.background}>
      {children}
    </SkeletonPlaceholder>
  );
});
