import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n/texts';
import { ButtonColor, ButtonMode, ButtonSize } from '../buttons/buttonOptions';
import { GorlinIconButton } from '../buttons/GorlinIconButton';
import { GorlinShadowedView } from '../elevation/GorlinShadowedView';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '../icons';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { GorlinTitle } from './GorlinTitle';
import { HeaderSize, layoutSizes } from './headerSizes';

export interface GorlinHeaderProps {
  title?: string;
  description?: string;
  /** Gives the title a row of its own below the buttons. A large header keeps it beside them. */
  expanded?: boolean;
  isLargeSize?: boolean;
  backAction?: () => void;
  /** Stands where the back button would. */
  nonInteractiveIcon?: GorlinIconsType;
  /** The owner's controls, before the close button. */
  extraActions?: ReactNode;
  closeAction?: () => void;
  /** For a header that doesn't touch the top of the screen. */
  ignoreSafeArea?: boolean;
  useShadow?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The bar at the top of a screen, clear of the status bar and of the device's corners. */
export const GorlinHeader = memo(function GorlinHeader({
  title,
  description,
  expanded = false,
  isLargeSize = false,
  backAction,
  nonInteractiveIcon,
  extraActions,
  closeAction,
  ignoreSafeArea = false,
  useShadow = true,
  containerStyle,
}: GorlinHeaderProps) {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  const { top, left, right } = useSafeAreaInsets();
  const insets = ignoreSafeArea ? undefined : { paddingTop: top, paddingLeft: left, paddingRight: right };

  const hasTitle = Boolean(title || description);
  const isTitleBelow = expanded && !isLargeSize;
  const titleBlock = hasTitle && <GorlinTitle title={title} description={description} />;
  const button = {
    size: isLargeSize ? ButtonSize.Medium : ButtonSize.Small,
    mode: ButtonMode.Text,
    color: ButtonColor.UI1,
  };

  return (
    <GorlinShadowedView
      shadowElevation={useShadow ? 'E1' : undefined}
      style={{ backgroundColor: UI1Default.surface }}
    >
      <View style={[styles.frame, insets, containerStyle]}>
        <View style={[styles.actions, (expanded || !hasTitle) && styles.lowered]}>
          <View style={styles.leading}>
            {backAction ? (
              <GorlinIconButton
                {...button}
                iconName={GorlinIcons.ChevronLeft}
                accessibilityLabel={t('back')}
                onPress={backAction}
              />
            ) : null}
            {!backAction && nonInteractiveIcon ? (
              <GorlinIcon
                name={nonInteractiveIcon}
                size={isLargeSize ? layoutSizes.iconSizeLarge : layoutSizes.iconSizeSmall}
                containerStyle={styles.icon}
              />
            ) : null}
            {!isTitleBelow && titleBlock}
          </View>
          <View style={[styles.trailing, extraActions && closeAction ? styles.both : styles.one]}>
            {extraActions}
            {closeAction ? (
              <GorlinIconButton
                {...button}
                iconName={GorlinIcons.Cross}
                accessibilityLabel={t('close')}
                onPress={closeAction}
              />
            ) : null}
          </View>
        </View>
        {isTitleBelow && hasTitle ? <View style={styles.titleRow}>{titleBlock}</View> : null}
      </View>
    </GorlinShadowedView>
  );
});

const styles = StyleSheet.create({
  frame: { width: '100%' },
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: HeaderSize.small,
  },
  lowered: { paddingTop: layoutSizes.verticalGap },
  leading: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  icon: { marginLeft: layoutSizes.horizontalGap },
  trailing: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: HeaderSize.small,
  },
  // At least: a long word on a button takes its room from the title, not from the edge of the screen. An empty
  // end is as wide, so that titles end at one place on all screens.
  one: { minWidth: 80 },
  both: { minWidth: 104 },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 64,
    paddingRight: layoutSizes.horizontalGap,
  },
});
