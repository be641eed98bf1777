/*
 * Wraps the material kit's list accordion in a box with the theme's background. Title, subtitle
 * and content pass straight through, and `expanded` decides who keeps the state: with a value the
 * owner does and has to change it in `onPress`, while `undefined` leaves it to the kit. The test
 * ID and `containerStyle` go to the outer box, not to the header.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { List } from 'react-native-paper';
import { PaperIcon } from '../icons/PaperIcon';
import { type ThemeProp, withTheme } from '../theme/withTheme';

interface PaperAccordionProps {
  title: string;
  subtitle?: string;
  /** At the start of the header. */
  leftElement?: ReactNode;
  /** Without it, the section opens and closes by itself. */
  expanded?: boolean;
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/**
 * Given to the kit as its `right` function, which is called with the state in force, so the arrow
 * is correct whether the owner or the kit keeps that state.
 */
const Chevron = ({ isExpanded }: { isExpanded: boolean }) => (
  <PaperIcon name={isExpanded ? 'chevron-up' : 'chevron-down'} />
);

/** A section whose content opens and closes under its header. */
export const PaperAccordion = withTheme(function PaperAccordion({
  theme,
  title,
  subtitle,
  leftElement,
  expanded,
  onPress,
  containerStyle,
  testID,
  children,
}: PaperAccordionProps & ThemeProp) {
  return (
    <View testID={testID} style={[{ backgroundColor: theme.colors.background }, containerStyle]}>
      <List.Accordion
        theme={theme}
        title={title}
        description={subtitle}
        left={leftElement ? () => leftElement : undefined}
        right={Chevron}
        expanded={expanded}
        onPress={onPress}
        style={styles.header}
      >
        {children}
      </List.Accordion>
    </View>
  );
});

const styles = StyleSheet.create({ header: { paddingVertical: 6 } });
