import { memo, useEffect, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import {
  type ComposedTheme,
  PaperText,
  type ThemedStyles,
  useSafeAreaInsets,
  withThemedStyles,
} from '@/ui/paper';
import { BenchField } from '../panels/BenchField';
import { withDismissSplashScreen } from '../showcase/withDismissSplashScreen';
import { fieldPieces } from './fieldPieces';
import { visibleSlices } from './visibleSlices';

/** In how many pieces the fields are, by slice and name. It is known of those that have come into view. */
type Lengths = Record<string, number>;

const sectionsOf = (state: RootState, filter: string, lengths: Lengths) =>
  Object.entries(visibleSlices(state))
    .filter(([key]) => key.toLowerCase().includes(filter.toLowerCase()))
    .map(([key, value]) => {
      const slice: Record<string, unknown> = isRecord(value) ? value : {};
      const data = Object.keys(slice).flatMap((field) => {
        const path = `${key}.${field}`;
        const count = lengths[path] ?? 1;
        return Array.from({ length: count }, (_, place) => ({ slice, path, field, place, count }));
      });
      return { key, data };
    });

type Piece = ReturnType<typeof sectionsOf>[number]['data'][number];

const PieceOfField = memo(function PieceOfField({
  slice,
  path,
  field,
  place,
  count,
  onCount,
}: Piece & { onCount: (path: string, count: number) => void }) {
  const pieces = fieldPieces(slice, field);
  useEffect(() => {
    if (pieces.length !== count) onCount(path, pieces.length);
  }, [pieces, count, onCount, path]);
  return <PaperText selectable>{pieces[place]}</PaperText>;
});

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    ground: { flex: 1, paddingTop: 8, paddingHorizontal: 12, backgroundColor: colors.background },
    list: { flex: 1, marginTop: 8 },
    heading: { marginTop: 16, marginBottom: 4, fontSize: 20, fontWeight: 'bold' },
    end: { paddingBottom: 4, marginBottom: 4, borderBottomWidth: 1, borderColor: colors.border },
  });

/** The state as it is now, slice by slice. */
const DebugStoreScreen = withThemedStyles(createStyles)(function DebugStoreScreen({
  styles,
}: ThemedStyles<ReturnType<typeof createStyles>>) {
  const state = useSelector((whole: RootState) => whole, {
    devModeChecks: { identityFunctionCheck: 'never' },
  });
  const [filter, setFilter] = useState('');
  const [lengths, setLengths] = useState<Lengths>({});
  const [onCount] = useState(
    () => (path: string, count: number) => setLengths((known) => ({ ...known, [path]: count })),
  );
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.ground}>
      <BenchField label="Filter" value={filter} onChange={setFilter} />
      <SectionList
        sections={sectionsOf(state, filter, lengths)}
        keyExtractor={({ path, place }) => `${path}.${place}`}
        stickySectionHeadersEnabled={false}
        style={styles.list}
        contentContainerStyle={{ paddingBottom: bottom }}
        renderSectionHeader={({ section }) => (
          <PaperText role="heading" style={styles.heading}>
            {section.key}
          </PaperText>
        )}
        renderItem={({ item }) => (
          <View style={item.place === item.count - 1 && styles.end}>
            <PieceOfField {...item} onCount={onCount} />
          </View>
        )}
      />
    </View>
  );
});
export default withDismissSplashScreen(DebugStoreScreen);
