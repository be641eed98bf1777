import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PaperText } from '../text/PaperText';

interface PaperCategoryTitleProps {
  title: string;
  size?: 'small' | 'medium';
  containerStyle?: StyleProp<ViewStyle>;
  /** Of the text. */
  testID?: string;
}

/** The heading of a group of rows. */
export const PaperCategoryTitle = ({
  title,
  size = 'small',
  containerStyle,
  testID,
}: PaperCategoryTitleProps) => (
  <View style={[styles.row, containerStyle]}>
    <PaperText role="heading" testID={testID} style={size === 'medium' && styles.medium}>
      {title}
    </PaperText>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%', backgroundColor: 'transparent' },
  medium: { fontSize: 16, fontWeight: '500' },
});
