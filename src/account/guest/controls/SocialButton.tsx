import { StyleSheet } from 'react-native';
import { PaperIcon, PaperText, PaperTouchableOpacity, type ThemeProp, withTheme } from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';

interface Props {
  backgroundColor: string;
  iconName: CommunityIconName;
  iconSize?: number;
  iconTop?: number;
  iconLeft?: number;
  label: string;
  textLeftPadding?: number;
  fontSize?: number;
  onPress: () => void;
  testID?: string;
}

const HEIGHT = 39;

/** A way in through somebody else's account, in their colours. */
export const SocialButton = withTheme(function SocialButton({
  theme: {
    colors: { white },
  },
  backgroundColor,
  iconName,
  iconSize = 20,
  iconTop = 0,
  iconLeft = 12,
  label,
  textLeftPadding = 46,
  fontSize = 17,
  onPress,
  testID,
}: Props & ThemeProp) {
  const place = { top: (HEIGHT - iconSize) / 2 + iconTop, left: iconLeft };
  return (
    <PaperTouchableOpacity
      style={[styles.button, { backgroundColor }]}
      accessibilityLabel={label}
      onPress={onPress}
    >
      <PaperIcon name={iconName} size={iconSize} color={white} style={[styles.icon, place]} />
      <PaperText
        numberOfLines={1}
        style={[styles.label, { fontSize, color: white, paddingLeft: textLeftPadding }]}
        testID={testID}
      >
        {label}
      </PaperText>
    </PaperTouchableOpacity>
  );
});

const styles = StyleSheet.create({
  button: { alignSelf: 'center', width: 243, height: HEIGHT, marginBottom: 16, borderRadius: 5 },
  icon: { position: 'absolute' },
  label: { lineHeight: HEIGHT },
});
