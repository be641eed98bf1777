import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { PaperCheckbox } from '../choice/PaperCheckbox';
import type { CommunityIconName } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';
import { PaperIconItem } from './PaperIconItem';

/** What a row reads of a place, route, track or harbour. */
interface ListedItem {
  name?: string;
  title?: string;
  summary?: string;
  groupTitle?: string;
  isChecked?: boolean;
  share_id?: unknown;
  homeHarbor?: unknown;
  bookmark_id?: unknown;
  sensor_data?: unknown;
}

export interface ListItemProps {
  item: ListedItem;
  primaryIcon?: CommunityIconName;
  /** Drawn in place of the icon. */
  PrimaryIconEl?: ComponentType<{ item: ListedItem }>;
  secondaryIcon?: CommunityIconName;
  /** Choosing mode: a press checks the item, and there is no second action. */
  allowChecking?: boolean;
  // Methods, so that a screen may pass a function of its own kind of item: it gets the one that it gave.
  onSelect?(item: ListedItem): void;
  onCheck?(item: ListedItem): void;
  onSecondaryPress?: () => void;
  /** Whether the chart shows the item: others are dimmed. */
  isVisible?: boolean;
  dataSizeString?: string;
  downloadedData?: boolean;
  subtitleStyles?: StyleProp<TextStyle>;
  testID?: string;
  primaryTestID?: string;
  secondaryTestID?: string;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    heading: { paddingHorizontal: 16, paddingVertical: 8, backgroundColor: colors.divider },
    headingText: { color: colors.textSecondary },
    row: { flexDirection: 'row', alignItems: 'center' },
    checkbox: { marginLeft: 8, marginRight: -8, zIndex: 1 },
    ownIcon: { marginLeft: 16 },
    item: { flex: 1 },
    backdrop: { borderWidth: 1, borderColor: colors.divider },
  });

/** Where an item comes from shows before what it is. */
const iconColor = ({ share_id, homeHarbor, bookmark_id }: ListedItem, colors: ComposedTheme['colors']) => {
  if (share_id) return colors.yellow;
  return !homeHarbor && bookmark_id ? colors.orange : colors.primary;
};

/** One of the user's items: a place, a route, a track or the home harbour. */
export const ListItem = withThemedStyles(createStyles)(function ListItem({
  theme,
  styles,
  item,
  primaryIcon,
  PrimaryIconEl,
  secondaryIcon,
  allowChecking = false,
  onSelect,
  onCheck,
  onSecondaryPress,
  isVisible = false,
  ...row
}: ListItemProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const title = item.name || item.title;
  const select = () => (allowChecking ? onCheck : onSelect)?.(item);
  return (
    <>
      {item.groupTitle ? (
        <View style={styles.heading}>
          <PaperText style={styles.headingText}>{item.groupTitle}</PaperText>
        </View>
      ) : null}
      <View style={styles.row}>
        {allowChecking ? (
          <PaperCheckbox
            checked={item.isChecked}
            color={theme.colors.primary}
            accessibilityLabel={title}
            testID={[row.primaryTestID, title, item.isChecked].join('_')}
            style={styles.checkbox}
            onPress={() => onCheck?.(item)}
          />
        ) : null}
        {PrimaryIconEl ? (
          <DimmingTouchable
            accessibilityLabel={title}
            testID={row.testID}
            style={styles.ownIcon}
            onPress={select}
          >
            <PrimaryIconEl item={item} />
          </DimmingTouchable>
        ) : null}
        <PaperIconItem
          containerStyle={styles.item}
          primaryIcon={PrimaryIconEl ? undefined : primaryIcon}
          primaryIconColor={iconColor(item, theme.colors)}
          primaryIconBackdropStyles={styles.backdrop}
          title={title}
          titleNumberOfLines={2}
          subtitle={item.summary}
          subtitleNumberOfLines={1}
          subtitleStyles={row.subtitleStyles}
          dataSize={row.dataSizeString}
          downloadedData={row.downloadedData}
          showCPUIcon={Boolean(item.sensor_data)}
          dimmed={!isVisible}
          secondaryIcon={allowChecking ? '' : secondaryIcon}
          onPrimaryPress={select}
          onSecondaryPress={onSecondaryPress}
          testID={row.testID}
          primaryTestID={row.primaryTestID}
          secondaryTestID={row.secondaryTestID}
        />
      </View>
    </>
  );
});
