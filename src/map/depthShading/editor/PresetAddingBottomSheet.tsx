/*
 * Draws the editor of one preset: its name, a row for each band, and the buttons that act on them.
 * The data and the changes come from usePresetEditing, which also sends each change of the bands
 * to the chart, while the sheet itself holds only the index of the band whose colour is being
 * picked. Removing a band and deleting the preset wait for the user's consent; the other buttons
 * act at once.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { analyticsException } from '@/core/telemetry/reports';
import { ButtonColor, ButtonMode, GorlinButton, GorlinIconButton, GorlinIcons, Input } from '@/design';
import { t } from '@/i18n/texts';
import { question } from '@/ui/dialogs/question';
import { ShadingLayersElements } from '../shadingTestIds';
import { ColorSelectionModal, DepthShadingColorPicker } from './DepthShadingColorPicker';
import { usePresetEditing } from './usePresetEditing';

/** Asks first, and acts when the user agrees. */
const ifAgreed = (title: string, act: () => void) => {
  // The action runs inside the chain, so an error that it throws is reported just like a dialog
  // that fails. A refusal does nothing.
  question(title, undefined, t('ok'))
    .then((isAgreed) => isAgreed && act())
    .catch(analyticsException);
};

/** Edits one preset of custom depth shading, with the chart above it. */
export const PresetAddingBottomSheet = () => {
  // Lives as long as the sheet is mounted. Unmounting without a save puts the stored shading back
  // on the chart, so the cross needs no undo of its own.
  const preset = usePresetEditing();
  /** The band whose colour is being chosen. */
  const [colored, setColored] = useState<number>();
  // Index 0 is a real band, hence the comparison with undefined. An index past the last band gives
  // undefined as well, and then no window is shown.
  const coloredBand = colored === undefined ? undefined : preset.bands[colored];
  const stopChoosing = () => setColored(undefined);

  return (
    <View style={styles.sheet}>
      <View style={styles.ends}>
        <GorlinButton
          uppercase
          text={t('done')}
          mode={ButtonMode.Text}
          containerStyle={styles.done}
          onPress={preset.save}
          testID={ShadingLayersElements.DONE_BUTTON}
        />
        <GorlinIconButton
          iconName={GorlinIcons.Cross}
          mode={ButtonMode.Text}
          color={ButtonColor.UI1}
          accessibilityLabel={t('close')}
          onPress={preset.close}
          testID={ShadingLayersElements.CLOSE_BUTTON}
        />
      </View>
      <Input
        title={t('enter_name')}
        value={preset.name}
        onChangeText={preset.setName}
        testID={ShadingLayersElements.NAME_INPUT_PRESET}
      />
      {preset.bands.map((band, index) => (
        <DepthShadingColorPicker
          // biome-ignore lint/suspicious/noArrayIndexKey: bands come and go at the end alone
          key={index}
          band={band}
          unit={preset.unit}
          onChangeRange={(range) => preset.changeBand(index, { range })}
          onPressColor={() => setColored(index)}
        />
      ))}
      <View style={styles.bandActions}>
        {preset.bands.length > 0 ? (
          <GorlinButton
            uppercase
            text={t('remove')}
            mode={ButtonMode.Text}
            onPress={() => ifAgreed(t('remove_color_shading_layer'), preset.removeLastBand)}
            testID={ShadingLayersElements.REMOVE_LAYER_PRESET_BUTTON}
          />
        ) : null}
        <GorlinButton
          uppercase
          text={t('add')}
          mode={ButtonMode.Text}
          onPress={preset.addBand}
          testID={ShadingLayersElements.ADD_LAYER_PRESET_BUTTON}
        />
      </View>
      <GorlinButton
        uppercase
        text={t('delete_preset')}
        onPress={() => ifAgreed(t('delete_depth_shading_preset', { name: preset.name }), preset.deletePreset)}
        testID={ShadingLayersElements.DELETE_PRESET_BUTTON}
      />
      {colored !== undefined && coloredBand ? (
        <ColorSelectionModal
          color={coloredBand.color}
          onClose={stopChoosing}
          onDone={(color) => {
            // Merged into the band, so its range stays.
            preset.changeBand(colored, { color });
            // Confirming does not close the window by itself; clearing the index unmounts it, and
            // the next one starts from a fresh pick.
            stopChoosing();
          }}
        />
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  sheet: { paddingBottom: 24 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  // Its text begins where the rest does.
  done: { marginLeft: -16 },
  bandActions: { flexDirection: 'row', justifyContent: 'flex-end', marginVertical: 8 },
});
