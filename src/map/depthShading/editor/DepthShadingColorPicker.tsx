/*
 * Draws one band of a depth preset as a row of two depth fields and a button in the band's colour,
 * and also provides the window in which that colour is picked. The row keeps no copy of the band:
 * an edit goes up as a whole range, and the changed band comes back through the props. A press on
 * the colour button is only reported, as the parent knows which band it belongs to and shows the
 * window.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PaletteColors } from '@/chart/depthShading/depthShading';
import { readableDepth } from '@/core/settings/depthPresets';
import type { DepthColorData, DepthRangeOfColor, VerticalUnit } from '@/core/settings/userSettings';
import {
  ButtonMode,
  GorlinButton,
  GorlinDivider,
  GorlinModal,
  GorlinText,
  Input,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import { transformActiveVerticalUnit } from '@/measures/units';
import { PaperRoundColorButton } from '@/ui/paper';
import { useTypedNumber } from '@/ui/useTypedNumber';
import { ShadingLayersElements } from '../shadingTestIds';
import { typedDepth } from './usePresetEditing';

interface ModalProps {
  /** The colour that the band has. */
  color: string;
  /**
   * Called on confirmation alone. The window stays open until the parent stops rendering it.
   */
  onDone: (color: string) => void;
  onClose: () => void;
}

/** Offers the colours of the sea. */
export const ColorSelectionModal = ({ color, onDone, onClose }: ModalProps) => {
  const { theme } = useGorlinTheme();
  // Only the first value is taken from the prop. The sheet mounts the window anew for each choice,
  // so it starts from the colour that the band has by then.
  const [chosen, setChosen] = useState(color);
  // A white ring on a white ground marks nothing.
  const ring = chosen === PaletteColors.White && !theme.dark ? theme.gorlinChips.UI1Default.strokeOn : chosen;

  return (
    <GorlinModal aria-label={t('filtering_color')} innerStyle={modalStyles.window} onClose={onClose}>
      <ScrollView style={modalStyles.scroller} contentContainerStyle={modalStyles.colors}>
        {Object.values(PaletteColors).map((offered) => (
          <PaperRoundColorButton
            key={offered}
            color={offered}
            onSelect={setChosen}
            highlightedBorderStyle={offered === chosen && { borderColor: ring }}
            testID={`${ShadingLayersElements.COLOR_POPUP_BUTTON}_${offered}`}
          />
        ))}
      </ScrollView>
      <GorlinDivider />
      <View style={modalStyles.actions}>
        <GorlinButton
          text={t('cancel')}
          mode={ButtonMode.Text}
          onPress={onClose}
          testID={ShadingLayersElements.CANCEL_COLOR_POPUP_BUTTON}
        />
        <GorlinButton
          text={t('done')}
          mode={ButtonMode.Text}
          onPress={() => onDone(chosen)}
          testID={ShadingLayersElements.DONE_COLOR_POPUP_BUTTON}
        />
      </View>
    </GorlinModal>
  );
};

const modalStyles = StyleSheet.create({
  window: { width: 350, maxWidth: '100%' },
  scroller: { flexGrow: 0, maxHeight: 300 },
  colors: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  actions: { flexDirection: 'row', justifyContent: 'flex-end' },
});

interface FieldProps {
  label: string;
  /**
   * Already counted in the unit below, which only picks the label; nothing is converted here.
   */
  depth: number;
  unit: VerticalUnit;
  onChange: (depth: number) => void;
  testID: string;
}

/**
 * Shows a depth in readable form but reports what typedDepth makes of the text. A stored 16.4042
 * therefore appears as 16 and keeps its fraction until someone types in this field. While typing,
 * the text stays as entered: 6.5 remains in the field although the depth reported is 6.
 */
const DepthField = ({ label, depth, unit, onChange, testID }: FieldProps) => (
  <View style={styles.field}>
    <Input
      {...useTypedNumber({ value: depth, shown: String(readableDepth(depth)), read: typedDepth, onChange })}
      keyboardType="numeric"
      unitLabel={t(`unit_abbreviation_${unit}`)}
      accessibilityLabel={label}
      testID={testID}
    />
  </View>
);

interface Props {
  /**
   * Its colour may be empty. The button is then drawn white, and the band itself stays as it is.
   */
  band: DepthColorData;
  unit: VerticalUnit;
  onChangeRange: (range: DepthRangeOfColor) => void;
  onPressColor: () => void;
}

/** One row of a preset: from which depth to which the sea has a colour. */
export const DepthShadingColorPicker = ({ band, unit, onChangeRange, onPressColor }: Props) => {
  // Each field sends its own end together with the other as it stands: with a range of 0 to 5,
  // typing 3 in the first field reports 3 to 5.
  const [from, to] = band.range;
  return (
    <View style={styles.band}>
      <GorlinText variant={TextVariant.Label1Bold}>
        {t('depth_unit', { verticalUnits: transformActiveVerticalUnit(unit, i18n) })}
      </GorlinText>
      <View style={styles.line}>
        <GorlinText>{t('from')}</GorlinText>
        <DepthField
          label={t('from')}
          depth={from}
          unit={unit}
          onChange={(depth) => onChangeRange([depth, to])}
          testID={ShadingLayersElements.FROM_METERS_INPUT_FIELD}
        />
        <GorlinText>{t('to').toLowerCase()}</GorlinText>
        <DepthField
          label={t('to')}
          depth={to}
          unit={unit}
          onChange={(depth) => onChangeRange([from, depth])}
          testID={ShadingLayersElements.TO_METERS_INPUT_FIELD}
        />
        <PaperRoundColorButton
          color={band.color || PaletteColors.White}
          onSelect={onPressColor}
          testID={ShadingLayersElements.COLOR_POPUP_BUTTON}
        />
      </View>
    </View>
  );
};

/**
 * The two fields share equally the width that the words and the colour button leave.
 */
const styles = StyleSheet.create({
  band: { marginTop: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: { flex: 1 },
});
