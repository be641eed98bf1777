/*
 * Shows a title and up to three lines of description in a tinted, outlined box, by default with an
 * icon before them. The colour role picks the ground and outline through INFO_BOX_CHIPS and,
 * unless the caller names an icon, the icon through getInfoBoxIcon.
 */
import { memo, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinIcon, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import type { GorlinTheme } from '../theme/themes';
import { getInfoBoxIcon, INFO_BOX_CHIPS, type NoticeColor } from './noticeColors';

interface Props {
  title?: string;
  description?: string;
  color?: NoticeColor;
  /** In place of the icon that the colour stands for. */
  iconOverride?: GorlinIconsType;
  /**
   * When false, no icon is drawn, even if iconOverride names one.
   */
  leadingIcon?: boolean;
  /** Places the box: its layout and colours are its own. */
  containerStyle?: StyleProp<ViewStyle>;
}

const createStyles = ({ gorlinChips }: GorlinTheme, color: NoticeColor) => {
  const { surface, strokeOn } = gorlinChips[INFO_BOX_CHIPS[color]];
  return StyleSheet.create({
    box: {
      flexDirection: 'row',
      padding: 12,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: strokeOn,
      backgroundColor: surface,
    },
    icon: { marginRight: 14 },
    texts: { flex: 1 },
    description: { marginTop: 4 },
  });
};

export const GorlinInfoBox = memo(function GorlinInfoBox({
  title,
  description,
  color = 'info',
  iconOverride,
  leadingIcon = true,
  containerStyle,
}: Props) {
  const { theme } = useGorlinTheme();
  const styles = useMemo(() => createStyles(theme, color), [theme, color]);
  // Later styles win in React Native, so the box's own come last: a margin from containerStyle
  // gets through, while a background colour or padding in it is overruled.
  return (
    <View style={[containerStyle, styles.box]}>
      {leadingIcon ? (
        <GorlinIcon name={iconOverride ?? getInfoBoxIcon(color)} containerStyle={styles.icon} />
      ) : null}
      <View style={styles.texts}>
        <GorlinText variant={TextVariant.Label1Bold}>{title}</GorlinText>
        <GorlinText numberOfLines={3} style={styles.description}>
          {description}
        </GorlinText>
      </View>
    </View>
  );
});
