/*
 * Draws a framed notice with an icon, optional title and text, and an optional button, and builds
 * on it the notice for the mode with official charts alone. The type picks a chip of the theme and
 * an icon, the chip gives the frame its colours, and a style from the caller can override them.
 * The second component uses just that: it takes the icon of an error but paints the frame in the
 * colours of another chip.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { enableEncOnly } from '@/chart/chartSettings/changeChartSettings';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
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
import { t } from '@/i18n/texts';
import { parseDescriptionWithTags } from './markedText';

/**
 * The members are numbers and info is 0, which is falsy. The default in WarningBox replaces
 * undefined alone, so info gets through; a test for truth would turn it into a warning.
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
   * Replaces the icon that belongs to the type; the colours stay.
   */
  iconOverride?: GorlinIconsType;
  /** The button is there when it has both a text and something to do. */
  textButton?: string;
  onPress?: () => void;
  buttonMode?: ButtonMode;
  buttonColor?: ButtonColor;
  /**
   * Applied last on the frame, so it wins over the colours of the chip.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * Being a Record over the enum, it does not compile until a new type has its look here. Info and
 * warning share an icon and differ in their chip.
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
  // An empty title or description draws nothing, not even an empty line. The description is cut
  // into pieces, and these are nested in one text so that they flow on as a single paragraph.
  return (
    <View style={[boxStyles.frame, { backgroundColor: surface, borderColor: strokeOn }, containerStyle]}>
      <View style={boxStyles.row}>
        <GorlinIcon name={iconOverride ?? icon} />
        <View style={boxStyles.texts}>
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
        </View>
      </View>
      {textButton && onPress ? (
        <GorlinButton
          text={textButton}
          mode={buttonMode}
          color={buttonColor}
          shape={ButtonTextShape.Lozenge}
          containerStyle={boxStyles.button}
          onPress={onPress}
        />
      ) : null}
    </View>
  );
};

/**
 * The texts may shrink, so a long one wraps beside the icon and does not run out of the row. The
 * button keeps to the left and is as wide as its content.
 */
const boxStyles = StyleSheet.create({
  frame: { padding: 12, borderWidth: 1, borderRadius: 12 },
  row: { flexDirection: 'row', gap: 12 },
  texts: { flexShrink: 1, gap: 4 },
  button: { alignSelf: 'flex-start', marginTop: 12 },
});

/** Behind a colour, lets an eighth of it through. */
const FAINT = '20';

/** Tells why most of the settings are dimmed, and offers the way back. */
export const EncOnlyWarning = () => {
  const dispatch = useAppDispatch();
  // These replace the colours of the error chip. FAINT is put behind them as two more hex digits,
  // which gives a valid colour only while the theme writes them as #RRGGBB.
  const { surface, strokeOn } = useGorlinTheme().theme.gorlinChips.WarningDefault;
  return (
    <WarningBox
      type={WarningType.error}
      title={t('enconly.enconly_warning_title')}
      description={t('enconly.enconly_warning_desc')}
      textButton={t('enconly.enconly_warning_button_text')}
      buttonMode={ButtonMode.Outline}
      buttonColor={ButtonColor.Default}
      containerStyle={[
        styles.box,
        { backgroundColor: `${surface}${FAINT}`, borderColor: `${strokeOn}${FAINT}` },
      ]}
      onPress={() => dispatch(enableEncOnly(false))}
    />
  );
};

const styles = StyleSheet.create({ box: { marginTop: 16 } });
