import { StyleSheet, View } from 'react-native';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { GorlinIcon, GorlinIcons, GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { SpecialMark } from '../marks/SpecialMark';

interface Props {
  featureLabel: string;
  /** Without one, the row stands for several. */
  selectedItem?: SelectedItem;
  description?: string;
  time?: string;
  distance?: string;
  withDivider?: boolean;
  disabled?: boolean;
  onPress?: () => void;
}

/** One neighbour with the way there, or a group of them behind a chevron. */
export const NearbyCardWithRedirect = ({
  featureLabel,
  selectedItem,
  description,
  time,
  distance,
  withDivider = false,
  disabled = false,
  onPress,
}: Props) => {
  const { UI1Default, UI1Pressed } = useGorlinTheme().theme.gorlinChips;
  return (
    <GorlinRipple
      disabled={disabled || !onPress}
      onPress={onPress}
      borderRadius={0}
      rippleColor={UI1Pressed.surface}
      containerStyle={[{ backgroundColor: UI1Default.surface }, withDivider && styles.divider]}
      style={styles.row}
    >
      {selectedItem ? (
        <View style={styles.mark}>
          <SpecialMark selectedItem={selectedItem} />
        </View>
      ) : null}
      <View style={styles.texts}>
        <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1}>
          {featureLabel}
        </GorlinText>
        {description ? (
          <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn} numberOfLines={1}>
            {description}
          </GorlinText>
        ) : null}
      </View>
      {time || distance ? (
        <View style={styles.travel}>
          {time ? <GorlinText variant={TextVariant.Display6}>{time}</GorlinText> : null}
          {distance ? <GorlinText variant={TextVariant.Display6}>{distance}</GorlinText> : null}
        </View>
      ) : (
        <GorlinIcon name={GorlinIcons.ChevronRight} />
      )}
    </GorlinRipple>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 64, paddingHorizontal: 16 },
  divider: { marginBottom: 8 },
  mark: { width: 24, height: 24 },
  texts: { flex: 1 },
  travel: { alignItems: 'flex-end' },
});
