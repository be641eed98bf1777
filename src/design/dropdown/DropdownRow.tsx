import type { Ref } from 'react';
import { StyleSheet, type View } from 'react-native';
import { GorlinIcon, GorlinIcons } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { GorlinRipple } from '../touch/GorlinRipple';
import { DROPDOWN_ITEM_HEIGHT, RING_INSIDE } from './listPlace';

interface Props {
  ref: Ref<View>;
  label: string;
  isChosen: boolean;
  onPress: () => void;
}

/** The size of the tick, and of the chevron in the field. */
export const ICON_SIZE = 24;

export const DropdownRow = ({ ref, label, isChosen, onPress }: Props) => {
  const { UI1Default, UI1Active, UI1Pressed, UI2Active } = useGorlinTheme().theme.gorlinChips;
  return (
    <GorlinRipple
      ref={ref}
      role="radio"
      aria-checked={isChosen}
      rippleColor={UI1Pressed.surface}
      style={styles.row}
      containerStyle={isChosen && { backgroundColor: UI1Active.surface }}
      onPress={onPress}
    >
      <GorlinText
        variant={TextVariant.BodyRegular}
        color={UI2Active.on}
        numberOfLines={2}
        style={[styles.label, isChosen && styles.chosenLabel]}
      >
        {label}
      </GorlinText>
      {isChosen ? (
        <GorlinIcon
          name={GorlinIcons.Tick}
          size={ICON_SIZE}
          color={UI1Default.on}
          containerStyle={styles.tick}
        />
      ) : null}
    </GorlinRipple>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: DROPDOWN_ITEM_HEIGHT, ...RING_INSIDE },
  label: { flexShrink: 1, margin: 16 },
  chosenLabel: { maxWidth: '75%' },
  tick: { marginHorizontal: 16 },
});
