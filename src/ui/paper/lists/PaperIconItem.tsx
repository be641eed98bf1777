/*
 * Builds a list row from an optional icon circle, a block of texts and an optional second button
 * at the end. The theme wrapper adds theme and styles to the props, and the bundle is handed down
 * whole: the row decides what can be pressed, Main draws the circle and Texts the lines. The
 * second button stands beside the main area, not inside it, so each keeps its own press. The press
 * guards are the outermost wrappers, so the row receives handlers that are already guarded.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { GorlinIcon } from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { IconCircle } from '../icons/IconCircle';
import { type CommunityIconName, PaperIcon } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';
import { DownloadMark } from './DownloadMark';

interface PaperIconItemProps {
  title?: string;
  subtitle?: string;
  titleNumberOfLines?: number;
  subtitleNumberOfLines?: number;
  titleStyles?: StyleProp<TextStyle>;
  subtitleStyles?: StyleProp<TextStyle>;
  /** As text, such as "12 MB". */
  dataSize?: string;
  /**
   * Has an effect only with a non-empty dataSize, because the mark is drawn next to that text.
   */
  downloadedData?: boolean;
  /** Marks what the boat's sailing processor supplied. */
  showCPUIcon?: boolean;
  primaryIcon?: CommunityIconName;
  /** Drawn in the icon circle, before the named icon. */
  ImageIcon?: ReactNode;
  primaryIconColor?: string;
  primaryIconBackdropStyles?: StyleProp<ViewStyle>;
  /**
   * Fades the icon circle alone and leaves the presses working, unlike `disabled`, which fades the
   * whole row and blocks both buttons. With both set the fades multiply: 0.3 of 0.4 leaves the
   * circle at 0.12.
   */
  dimmed?: boolean;
  /**
   * An empty string counts as no icon, and without an icon there is no second button, even if
   * onSecondaryPress is given.
   */
  secondaryIcon?: CommunityIconName | '';
  secondaryIconColor?: string;
  secondaryIconBackdropStyles?: StyleProp<ViewStyle>;
  onPrimaryPress?: () => void;
  /**
   * Enough by itself to make the main area touchable. It is not among the handlers named to the
   * press guards below.
   */
  onPrimaryLongPress?: () => void;
  onSecondaryPress?: () => void;
  disabled?: boolean;
  testID?: string;
  /**
   * Becomes an id only together with a title: "List" and "Boat" give "List_Boat". The title is
   * part of it, so rows of one list can share the same value.
   */
  primaryTestID?: string;
  secondaryTestID?: string;
  containerStyle?: StyleProp<ViewStyle>;
  wrapperStyles?: StyleProp<ViewStyle>;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      width: '100%',
      minHeight: 60,
      padding: 16,
      backgroundColor: colors.background,
    },
    disabled: { opacity: 0.4 },
    main: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    circle: { margin: 8, marginRight: 16 },
    dimmed: { opacity: 0.3 },
    texts: { flex: 1, justifyContent: 'center' },
    title: { maxWidth: '90%', fontSize: 18 },
    subtitle: { fontSize: 16, color: colors.textSecondary },
    data: { flexDirection: 'row', alignItems: 'center' },
    secondary: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  });

/**
 * What the row needs without its wrappers: whoever renders PaperIconItemWithoutHOC must supply
 * theme and styles, and gets no guard against double presses.
 */
type Styled = PaperIconItemProps & ThemedStyles<ReturnType<typeof createStyles>>;

/**
 * Empty strings count as absent for the subtitle and the data size, so neither leaves a blank
 * line. The size reuses the subtitle's line limit and styles.
 */
const Texts = ({ styles, primaryTestID, title, subtitle, dataSize, ...item }: Styled) => (
  <View style={styles.texts} testID={primaryTestID && title ? `${primaryTestID}_${title}` : undefined}>
    <PaperText numberOfLines={item.titleNumberOfLines} style={[styles.title, item.titleStyles]}>
      {title}
    </PaperText>
    {subtitle ? (
      <PaperText numberOfLines={item.subtitleNumberOfLines} style={[styles.subtitle, item.subtitleStyles]}>
        {subtitle}
      </PaperText>
    ) : null}
    {dataSize ? (
      <View style={styles.data}>
        <DownloadMark downloaded={item.downloadedData} />
        <PaperText numberOfLines={item.subtitleNumberOfLines} style={[styles.subtitle, item.subtitleStyles]}>
          {dataSize}
        </PaperText>
      </View>
    ) : null}
  </View>
);

/**
 * Either kind of icon is enough to bring out the circle. Given both, the circle gets the picture
 * as its child and the named icon as a prop.
 */
const Main = (item: Styled) => {
  const { styles, theme, primaryIcon, ImageIcon } = item;
  return (
    <>
      {primaryIcon || ImageIcon ? (
        <IconCircle
          icon={primaryIcon}
          color={item.primaryIconColor}
          style={[styles.circle, item.primaryIconBackdropStyles, item.dimmed && styles.dimmed]}
        >
          {ImageIcon}
        </IconCircle>
      ) : null}
      <Texts {...item} />
      {item.showCPUIcon ? <GorlinIcon name="cpu" size={35} color={theme.colors.textSecondary} /> : null}
    </>
  );
};

/** A row with a round icon, up to three lines of text and a second action at its end. */
export const PaperIconItemWithoutHOC = (item: Styled) => {
  const { styles, theme, disabled = false, onPrimaryPress, onPrimaryLongPress, secondaryIcon } = item;
  // Shared by both branches below, so that a row without a primary action keeps the same layout
  // and test id as one that can be pressed.
  const main = { testID: item.testID, style: [styles.main, item.wrapperStyles] };
  return (
    <View style={[styles.row, item.containerStyle, disabled && styles.disabled]}>
      {onPrimaryPress || onPrimaryLongPress ? (
        <DimmingTouchable
          {...main}
          disabled={disabled}
          onPress={onPrimaryPress}
          onLongPress={onPrimaryLongPress}
        >
          <Main {...item} />
        </DimmingTouchable>
      ) : (
        <View {...main}>
          <Main {...item} />
        </View>
      )}
      {secondaryIcon ? (
        <DimmingTouchable
          accessibilityLabel={t('more')}
          disabled={disabled}
          onPress={item.onSecondaryPress}
          style={[styles.secondary, item.secondaryIconBackdropStyles]}
        >
          <PaperIcon
            name={secondaryIcon}
            color={item.secondaryIconColor ?? theme.colors.textSecondary}
            testID={item.secondaryTestID}
          />
        </DimmingTouchable>
      ) : null}
    </View>
  );
};

/**
 * Each wrapper guards the one handler it is told by name, hence two of them. They count
 * separately: a press on the main area does not swallow a press on the second button that follows
 * at once.
 */
export const PaperIconItem = withPreventMultiClick(
  withPreventMultiClick(withThemedStyles(createStyles)(PaperIconItemWithoutHOC), 'onPrimaryPress'),
  'onSecondaryPress',
);
