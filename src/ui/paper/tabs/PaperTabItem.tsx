import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconCircle } from '../icons/IconCircle';
import type { CommunityIconName } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import { useComposedTheme } from '../theme/composedTheme';
import { TabBar, type TabBarProps } from './TabBar';

type Colours = 'barColor' | 'indicatorColor' | 'activeTextColor' | 'inactiveTextColor';

interface PaperTabItemProps<Value>
  extends Omit<TabBarProps, 'onChange' | Colours>,
    Partial<Pick<TabBarProps, Colours>> {
  title?: string;
  /** What each tab stands for, in their order. */
  rawItems: readonly Value[];
  onChange: (value: Value) => void;
  primaryIcon?: CommunityIconName;
  primaryIconColor?: string;
  primaryIconBackdropStyles?: StyleProp<ViewStyle>;
  /** Of the title and the tabs together. */
  testID?: string;
}

/** A setting whose options are tabs. */
export const PaperTabItem = <Value,>({
  title,
  rawItems,
  onChange,
  primaryIcon,
  primaryIconColor,
  primaryIconBackdropStyles,
  testID,
  ...tabs
}: PaperTabItemProps<Value>) => {
  const { background, primary, text, textSecondary } = useComposedTheme().colors;
  return (
    <View style={[styles.row, { backgroundColor: background }]}>
      {primaryIcon ? (
        <IconCircle
          icon={primaryIcon}
          color={primaryIconColor}
          style={[styles.circle, primaryIconBackdropStyles]}
        />
      ) : null}
      <View testID={testID} style={styles.column}>
        <PaperText style={styles.title}>{title}</PaperText>
        <TabBar
          barColor={background}
          indicatorColor={primary}
          activeTextColor={text}
          inactiveTextColor={textSecondary}
          {...tabs}
          onChange={(index) => onChange(rawItems[index]!)}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 82 },
  circle: { marginHorizontal: 16 },
  column: { flex: 1 },
  title: { marginTop: 8, fontSize: 16 },
});
