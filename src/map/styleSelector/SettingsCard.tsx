import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { PaperCategoryTitle, PaperDivider, PaperView } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

interface Props {
  /** Stands above the card. */
  title?: string;
  /** One row each, with a line between them. */
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The ground on which the settings of one kind stand. */
export const SettingsCard = ({ title, children, style }: Props) => {
  const { border } = useComposedTheme().colors;
  return (
    <>
      {title ? <PaperCategoryTitle title={title} size="medium" containerStyle={styles.title} /> : null}
      <PaperView style={[styles.card, { borderColor: border }, style]}>
        {Children.toArray(children).map((row, index) => (
          // The row's own key: one that comes or goes leaves the others as they are.
          <Fragment key={isValidElement(row) ? row.key : index}>
            {index > 0 ? <PaperDivider small /> : null}
            {row}
          </Fragment>
        ))}
      </PaperView>
    </>
  );
};

const styles = StyleSheet.create({
  title: { marginTop: 16, marginBottom: 8, paddingHorizontal: 16 },
  card: { borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
});
