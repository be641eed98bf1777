import { memo, type ReactNode } from 'react';
import { useTheme } from 'react-native-paper';
import { type GorlinTheme, gorlinLightTheme } from '../theme/themes';
import { SkeletonPlaceholder } from './SkeletonPlaceholder';

/** Stands in for content that is still loading, in the shapes of the plain views that it is given. */
export const SkeletonPlaceholderAnimation = memo(function SkeletonPlaceholderAnimation({
  children,
}: {
  children?: ReactNode;
}) {
  // The material kit's own theme carries no chips.
  const { gorlinChips = gorlinLightTheme.gorlinChips } = useTheme<Partial<GorlinTheme>>();
  return (
    <SkeletonPlaceholder
      backgroundColor={gorlinChips.UI3Default.surface}
      highlightColor={gorlinChips.UI2Default.surface}
    >
      {children}
    </SkeletonPlaceholder>
  );
});
