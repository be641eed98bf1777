/*
 * Draws the band above the account entries: a faint grid of lines on a dark block, the picture and
 * name of the user, and the script label in the corner. The colours are worked out from the theme
 * in `createStyles` and arrive as `styles`. Without a user the band keeps its height and shows the
 * icon and an empty name.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { Defs, Path, Pattern, Rect, Svg } from 'react-native-svg';
import type { User } from '@/core/session/user';
import { GorlinIcon, GorlinIcons } from '@/design';
import { type ComposedTheme, PaperAvatar, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { darken } from '@/ui/paper/theme/colorTools';

interface Props {
  user?: User;
  scriptUpdateLabel: string | null;
}

/**
 * In the light theme the ink is white, because it lies on `primaryDark` and not on the background
 * of the page.
 */
const createStyles = ({ colors, dark }: ComposedTheme) => {
  const ink = dark ? colors.text : colors.white;
  return StyleSheet.create({
    block: {
      height: 260,
      alignItems: 'center',
      justifyContent: 'center',
      // So large an area would dazzle at night.
      backgroundColor: dark ? darken(colors.primaryDark, 0.75) : colors.primaryDark,
    },
    script: { position: 'absolute', top: 8, right: 8, fontSize: 10, color: ink, opacity: 0.8 },
    face: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
    name: { marginTop: 12, paddingHorizontal: 16, textAlign: 'center', fontSize: 14, color: ink },
  });
};

/**
 * Drops missing and empty parts before joining, so a user with only the last name Nordmann gets
 * "Nordmann" without a blank before it.
 */
const getUserName = (user?: User) =>
  user ? [user.first_name, user.last_name].filter(Boolean).join(' ') : '';

/** Who is signed in. */
export const AccountHeader = withThemedStyles(createStyles)(function AccountHeader({
  theme: { colors },
  styles,
  user,
  scriptUpdateLabel,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  // The fill finds its pattern by this id, so it has to be unique among the drawings shown.
  const grid = useId();
  const picture = user?.links?.profile_href;
  // The drawing comes first and so lies behind the rest. Its diagonals run from corner to corner
  // of the 48 by 28 tile and go on in the next one without a seam.
  return (
    <View style={styles.block}>
      <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
        <Defs>
          <Pattern id={grid} width={48} height={28} patternUnits="userSpaceOnUse">
            <Path d="M0 0L48 28M48 0L0 28M0 14H48" stroke={colors.white} strokeOpacity={0.1} />
          </Pattern>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${grid})`} />
      </Svg>
      <PaperText style={styles.script}>{scriptUpdateLabel}</PaperText>
      <View>
        <PaperAvatar imageSource={picture ? { uri: picture } : undefined} />
        {picture ? null : (
          <View style={styles.face}>
            <GorlinIcon name={GorlinIcons.Account} size={32} color={colors.textSecondary} />
          </View>
        )}
      </View>
      <PaperText style={styles.name}>{getUserName(user)}</PaperText>
    </View>
  );
});
