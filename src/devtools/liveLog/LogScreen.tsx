/*
 * Shows the entries of the log as a scrolling list of cards, each with a bar in the colour of its
 * type, and a button below that clears them. Without entries there is a short note and no button.
 * The styles are made from the theme and arrive as a property.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useLog } from '@/core/liveLog/LogProvider';
import type { LogEntry } from '@/core/liveLog/liveLog';
import {
  type ComposedTheme,
  PaperButton,
  PaperText,
  type ThemedStyles,
  useSafeAreaInsets,
  withThemedStyles,
} from '@/ui/paper';

/**
 * A type that isn't listed here gets a black bar.
 */
const BARS = new Map<string, string>([
  ['info', '#4CAF50'],
  ['warning', '#FFEB3B'],
  ['error', '#F44336'],
]);

/**
 * A message that isn't a string is printed as JSON: the object { a: 1 } of type info becomes
 * [INFO] {"a":1}.
 */
const textOf = ({ type, message }: LogEntry) =>
  `[${type.toUpperCase()}] ${typeof message === 'string' ? message : JSON.stringify(message)}`;

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    ground: { flex: 1, backgroundColor: colors.background },
    empty: { margin: 32, textAlign: 'center' },
    list: { flex: 1 },
    content: { gap: 8, padding: 12 },
    card: {
      borderWidth: 1,
      borderLeftWidth: 6,
      borderColor: colors.border,
      borderRadius: 4,
      padding: 8,
    },
    time: { fontSize: 12, color: colors.textSecondary },
    error: { fontWeight: 'bold', color: colors.error },
    clear: { marginHorizontal: 12, marginTop: 12 },
  });

/** What the application has noted since somebody cleared it, the newest last. */
const LogScreen = withThemedStyles(createStyles)(function LogScreen({
  styles,
}: ThemedStyles<ReturnType<typeof createStyles>>) {
  const { logs, clearLogs } = useLog();
  const { bottom } = useSafeAreaInsets();
  // Must stay below the hooks, since React needs them called in the same order at each render,
  // with or without entries.
  if (logs.length === 0) {
    return (
      <View style={styles.ground}>
        <PaperText style={styles.empty}>No logs yet</PaperText>
      </View>
    );
  }
  // The inset keeps the button clear of the screen's lower edge: an inset of 34 gives a padding of
  // 46.
  return (
    <View style={[styles.ground, { paddingBottom: 12 + bottom }]}>
      <FlatList
        data={logs}
        keyExtractor={(_entry, place) => String(place)}
        style={styles.list}
        contentContainerStyle={styles.content}
        renderItem={({ item }) => (
          <View style={[styles.card, { borderLeftColor: BARS.get(item.type) ?? '#000' }]}>
            <PaperText style={styles.time}>{item.timestamp}</PaperText>
            <PaperText selectable style={item.type === 'error' && styles.error}>
              {textOf(item)}
            </PaperText>
          </View>
        )}
      />
      <PaperButton inverse text="Clear Logs" onPress={clearLogs} containerStyle={styles.clear} />
    </View>
  );
});
export default LogScreen;
