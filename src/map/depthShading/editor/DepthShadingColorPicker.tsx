import { StyleSheet, View } from 'react-native';
import { PaletteColors } from '@/chart/depthShading/paletteColors';
import type { DepthColorData, DepthRangeOfColor, VerticalUnit } from '@/core/settings/userSettings';
import { GorlinText, Input, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { transformActiveVerticalUnit } from '@/measures/units';
import { PaperRoundColorButton } from '@/ui/paper';
import { ShadingLayersElements } from '@/ui/testIds/settings';
import { typedDepth } from './typedDepth';

interface Props {
  band: DepthColorData;
  unit: VerticalUnit;
  onChangeRange: (range: DepthRangeOfColor) => void;
  onPressColor: () => void;
}

/** One row of a preset: from which depth to which the sea has a colour. */
export const DepthShadingColorPicker = ({ band, unit, onChangeRange, onPressColor }: Props) => {
  const [from, to] = band.range;
  return (
    <View style={styles.band}>
      <GorlinText variant={TextVariant.Label1Bold}>
        {t('depth_unit', { verticalUnits: transformActiveVerticalUnit(unit, i18n) })}
      </GorlinText>
      <View style={styles.line}>
        <GorlinText>{t('from')}</GorlinText>
        <View style={styles.field}>
          <Input
            value={String(from)}
            keyboardType="numeric"
            unitLabel={t(`unit_abbreviation_${unit}`)}
            accessibilityLabel={t('from')}
            onChangeText={(text) => onChangeRange([typedDepth(text), to])}
            testID={ShadingLayersElements.FROM_METERS_INPUT_FIELD}
          />
        </View>
        <GorlinText>{t('to').toLowerCase()}</GorlinText>
        <View style={styles.field}>
          <Input
            value={String(to)}
            keyboardType="numeric"
            unitLabel={t(`unit_abbreviation_${unit}`)}
            accessibilityLabel={t('to')}
            onChangeText={(text) => onChangeRange([from, typedDepth(text)])}
            testID={ShadingLayersElements.TO_METERS_INPUT_FIELD}
          />
        </View>
        <PaperRoundColorButton
          color={band.color || PaletteColors.White}
          onSelect={onPressColor}
          testID={ShadingLayersElements.COLOR_POPUP_BUTTON}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  band: { marginTop: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: { flex: 1 },
});
