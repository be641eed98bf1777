/*
 * Draws a bordered notice: an icon beside a column of title, description and button, each left out
 * when it has nothing to show. The type selects a chip and an icon from one table, and the theme
 * turns the chip into colours. The description is cut into pieces by parseDescriptionWithTags, and
 * these are nested in one outer text, so that bold and regular runs wrap together as a single
 * paragraph.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  type ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import type { GorlinChipName } from '@/design/theme/chips';
import { parseDescriptionWithTags } from './markedText';

/**
 * Numbered from 0, so info is falsy. The default type still leaves it alone, because a default
 * replaces only undefined.
 */
export enum WarningType {
  info,
  warning,
  error,
}

interface Props {
  type?: WarningType;
  title?: string;
  /** What stands between `<b>` and `</b>` is bold. */
  description?: string;
  /**
   * Replaces the icon alone; the colours still follow the type.
   */
  iconOverride?: GorlinIconsType;
  /** The button is there when it has both a text and something to do. */
  textButton?: string;
  onPress?: () => void;
  /**
   * In text mode, which is the default, the label is set to the left. Other modes leave its place
   * to the button.
   */
  buttonMode?: ButtonMode;
  buttonColor?: ButtonColor;
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * A Record over the enum, so a new type without a look doesn't compile.
 */
const LOOKS: Record<WarningType, { chip: GorlinChipName; icon: GorlinIconsType }> = {
  [WarningType.info]: { chip: 'NegativeDisabled', icon: GorlinIcons.Info },
  [WarningType.warning]: { chip: 'WarningTranslucentDefault', icon: GorlinIcons.Info },
  [WarningType.error]: { chip: 'NegativeTranslucentDefault', icon: GorlinIcons.Alert },
};

/** A framed notice on a page. */
export const WarningBox = ({
  type = WarningType.warning,
  title,
  description = '',
  iconOverride,
  textButton,
  onPress,
  buttonMode = ButtonMode.Text,
  buttonColor,
  containerStyle,
}: Props) => {
  const { gorlinChips } = useGorlinTheme().theme;
  const { chip, icon } = LOOKS[type];
  const { surface, strokeOn } = gorlinChips[chip];
  return (
    <View style={[styles.frame, { backgroundColor: surface, borderColor: strokeOn }, containerStyle]}>
      <View style={styles.row}>
        <GorlinIcon name={iconOverride ?? icon} />
        <View style={styles.texts}>
          {title ? <GorlinText variant={TextVariant.Label1Bold}>{title}</GorlinText> : null}
          {description ? (
            <GorlinText variant={TextVariant.Label1Regular}>
              {parseDescriptionWithTags(description).map(({ text, isBold }, index) => (
                <GorlinText
                  // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place in the text
                  key={index}
                  variant={isBold ? TextVariant.Label1Bold : TextVariant.Label1Regular}
                >
                  {text}
                </GorlinText>
              ))}
            </GorlinText>
          ) : null}
          {textButton && onPress ? (
            <GorlinButton
              text={textButton}
              mode={buttonMode}
              color={buttonColor}
              shape={ButtonTextShape.Lozenge}
              labelAt={buttonMode === ButtonMode.Text ? 'left' : undefined}
              containerStyle={styles.button}
              onPress={onPress}
            />
          ) : null}
        </View>
      </View>
    </View>
  );
};

/**
 * The texts have to shrink: React Native doesn't shrink children by default, and a long
 * description would run out of the frame instead of wrapping.
 */
const styles = StyleSheet.create({
  frame: { padding: 12, borderWidth: 1, borderRadius: 12 },
  row: { flexDirection: 'row', gap: 12 },
  texts: { flexShrink: 1, gap: 4 },
  button: { alignSelf: 'flex-start' },
});
