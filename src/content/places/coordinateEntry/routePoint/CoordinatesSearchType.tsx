/*
 * Shows one button for each way of writing coordinates and reports the pressed one to its parent.
 * The highlight is kept here, apart from the format that the parent works with.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonMode, ButtonSize, ButtonTextShape, GorlinButton } from '@/design';
import { COORDINATES_MODE, type CoordinatesMode } from '@/measures/coordinates';

/** The titles are the same in every language. */
const COORDINATES_SEARCH_TYPES = [
  { title: 'Decimals', id: COORDINATES_MODE.DECIMAL },
  { title: 'DMS', id: COORDINATES_MODE.DMS },
  { title: 'DDM', id: COORDINATES_MODE.DDM },
];

interface Props {
  defaultType: CoordinatesMode;
  onSelect: (type: CoordinatesMode) => void;
}

export const CoordinatesSearchType = ({ defaultType, onSelect }: Props) => {
  // The default counts on the first render only. A later change of `defaultType` doesn't move the
  // highlight; a press does.
  const [active, setActive] = useState(defaultType);
  return (
    <View style={styles.row}>
      {COORDINATES_SEARCH_TYPES.map(({ title, id }) => (
        <GorlinButton
          key={id}
          text={title}
          mode={ButtonMode.Outline}
          size={ButtonSize.Small}
          shape={ButtonTextShape.Lozenge}
          isActive={id === active}
          onPress={() => {
            setActive(id);
            onSelect(id);
          }}
        />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 8 } });
