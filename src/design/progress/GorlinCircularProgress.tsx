import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinIcon, type GorlinIconsType } from '../icons';
import type { GorlinTheme } from '../theme/themes';
import { GorlinThemeType } from '../theme/themeType';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { GorlinRipple } from '../touch/GorlinRipple';
import { ProgressArc } from './ProgressArc';
import { GorlinCircularProgressSize, ICON_BACKGROUND_BORDER, measuresOf } from './progressSizes';
import { useShare } from './useShare';

interface Props {
  /** Percent. A loop doesn't read it. */
  progress?: number;
  /** Busy, for as long as it takes. */
  loop?: boolean;
  size?: GorlinCircularProgressSize;
  iconName?: GorlinIconsType;
  /** Of each change and of one round of a loop, in milliseconds. */
  animationDuration?: number;
  /** Makes the whole ring a button. */
  onPress?: () => void;
  testID?: string;
  accessibilityLabel?: string;
}

const createStyles = ({ gorlinChips }: GorlinTheme, size: GorlinCircularProgressSize) => {
  const { width, innerDiameter, iconOffset } = measuresOf(size);
  const side = size + ICON_BACKGROUND_BORDER;
  const edge = ICON_BACKGROUND_BORDER / 2;
  return StyleSheet.create({
    circle: { width: side, height: side, alignItems: 'center', justifyContent: 'center' },
    outline: {
      position: 'absolute',
      top: width + edge,
      left: width + edge,
      width: innerDiameter,
      height: innerDiameter,
      borderRadius: innerDiameter / 2,
      borderWidth: 1,
      borderColor: gorlinChips.UI1Default.strokeOn,
    },
    icon: { position: 'absolute', top: iconOffset + edge, left: iconOffset + edge },
  });
};

const CircularProgress = ({
  theme,
  progress = 0,
  loop = false,
  size = GorlinCircularProgressSize.Small,
  iconName,
  animationDuration = 2000,
  onPress,
  testID,
  accessibilityLabel = iconName?.replaceAll('-', ' '),
}: Props & ThemeProp) => {
  const { Base, BrandPrincipleDefault, UI1Default } = theme.gorlinChips;
  // At night the outlines are nearly as bright as the brand: on them one can't see how far the ring has come.
  const track = theme.type === GorlinThemeType.Night ? Base.surface : UI1Default.strokeOn;
  const styles = useMemo(() => createStyles(theme, size), [theme, size]);
  const { width, iconSize } = measuresOf(size);
  const share = useShare(progress, loop, animationDuration);

  const ring = (
    <>
      <ProgressArc
        diameter={size}
        width={width}
        share={share}
        color={BrandPrincipleDefault.surface}
        trackColor={track}
      />
      <View style={styles.outline} />
      {iconName ? <GorlinIcon name={iconName} size={iconSize} containerStyle={styles.icon} /> : null}
    </>
  );
  const percent = loop ? undefined : Math.round(progress);

  if (!onPress) {
    return (
      <View
        accessible
        role="progressbar"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        accessibilityLabel={accessibilityLabel}
        testID={testID}
        style={styles.circle}
      >
        {ring}
      </View>
    );
  }
  return (
    <GorlinRipple
      // A button has no value of its own: its name tells how far the ring has come.
      accessibilityLabel={[accessibilityLabel, percent && `${percent}%`].filter(Boolean).join(', ')}
      testID={testID}
      onPress={onPress}
      rippleColor={Base.surface}
      borderRadius={100}
      containerStyle={styles.circle}
      style={styles.circle}
    >
      {ring}
    </GorlinRipple>
  );
};
CircularProgress.displayName = 'GorlinCircularProgress';

export const GorlinCircularProgress = withTheme(CircularProgress);
