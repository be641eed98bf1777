import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type ComposedTheme,
  PaperIcon,
  PaperRectRipple,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';

interface Props {
  title: string;
  /** Each on a line of its own. One that isn't known or says the same again leaves no gap. */
  details?: readonly (string | undefined)[];
  /** Under the details: something is missing. */
  warning?: string;
  rightComponent?: ReactNode;
  /** Below all of it, as wide as the row. */
  commentsComponent?: ReactNode;
  onPress?: () => void;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    row: { width: '100%', paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: colors.border },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 16, fontWeight: 'bold' },
    detail: { fontSize: 14, color: colors.textSecondary },
    right: { alignItems: 'center', justifyContent: 'center', minWidth: 48, maxWidth: 130 },
  });

/** A row of the lists of reports, their files, and the networks that lead there. */
export const MenuItem = withThemedStyles(createStyles)(function MenuItem({
  theme: { colors },
  styles,
  title,
  details = [],
  warning,
  rightComponent,
  commentsComponent,
  onPress,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const content = (
    <>
      <View style={styles.line}>
        <View style={styles.texts}>
          <PaperText style={styles.title}>{title}</PaperText>
          {[...new Set(details)].filter(Boolean).map((detail) => (
            <PaperText key={detail} style={styles.detail}>
              {detail}
            </PaperText>
          ))}
          {warning ? (
            <View style={styles.line}>
              <PaperIcon name="alert" size={20} color={colors.error} />
              <PaperText style={styles.detail}>{warning}</PaperText>
            </View>
          ) : null}
        </View>
        <View style={styles.right}>{rightComponent}</View>
      </View>
      {commentsComponent}
    </>
  );
  return onPress ? (
    <PaperRectRipple style={styles.row} onPress={onPress}>
      {content}
    </PaperRectRipple>
  ) : (
    <View style={styles.row}>{content}</View>
  );
});
