import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import {
  changeDepthShadingOption,
  getDefaultPaletteName,
  modifyPreset,
  switchDepthShadingUsage,
} from '@/chart/depthShading/depthShading';
import { getDepthShadingSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { PaperFAB, PaperRadioButtonGroup, PaperToggleItem } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { SettingsPage } from '../../chartSettings/settingsParts';
import { SettingsCard } from '../../styleSelector/SettingsCard';
import { ShadingLayersElements } from '../shadingTestIds';
import { ShadingPaletteCard } from './ShadingPaletteCard';

const AddButton = ({ onPress }: { onPress: () => void }) => {
  const { primary, background } = useComposedTheme().colors;
  const { bottom, right } = useSafeAreaInsets();
  return (
    <PaperFAB
      icon="add"
      iconTintColor={background}
      accessibilityLabel={t('add')}
      style={[styles.add, { backgroundColor: primary, bottom: bottom + 15, right: right + 15 }]}
      onPress={onPress}
    />
  );
};

/** The user's own colours of the depths: whether they are in use, which of them, and the way to change them. */
const ShadingPresetsScreen = () => {
  const dispatch = useAppDispatch();
  const verticalUnits = useSelector(getVerticalUnitsSetting);
  const { customDepthShadingEnabled, selectedOptionIndex, options } = useSelector(getDepthShadingSetting);
  const choose = (index: number) => dispatch(changeDepthShadingOption(index));

  return (
    <SettingsPage
      title={t('map_shading_presets')}
      floating={<AddButton onPress={() => dispatch(modifyPreset(options.length))} />}
    >
      <SettingsCard>
        <PaperToggleItem
          title={t('enable_custom_shading')}
          checked={customDepthShadingEnabled}
          testID={computeTestID(ShadingLayersElements.CUSTOM_SHADING_CHECKBOX, customDepthShadingEnabled)}
          onPress={() => dispatch(switchDepthShadingUsage(!customDepthShadingEnabled))}
        />
      </SettingsCard>
      {options.length > 0 ? (
        <PaperRadioButtonGroup
          value={selectedOptionIndex?.toString()}
          onValueChange={(value) => choose(Number(value))}
        >
          <SettingsCard style={styles.presets}>
            {options.map(({ name, depthColorsData }, index) => (
              <ShadingPaletteCard
                // biome-ignore lint/suspicious/noArrayIndexKey: a preset is its place in the list
                key={index}
                title={name || getDefaultPaletteName(index)}
                depthColorsData={depthColorsData}
                verticalUnits={verticalUnits}
                radioButtonValue={index.toString()}
                disabled={!customDepthShadingEnabled}
                testID={computeTestID(ShadingLayersElements.CUSTOM_PRESET, name)}
                onFirstAreaPress={() => choose(index)}
                onPress={() => dispatch(modifyPreset(index))}
              />
            ))}
          </SettingsCard>
        </PaperRadioButtonGroup>
      ) : null}
    </SettingsPage>
  );
};
export default ShadingPresetsScreen;

const styles = StyleSheet.create({
  presets: { marginTop: 16 },
  add: { position: 'absolute' },
});
