import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { i18n, t } from '@/i18n/texts';
import { getActiveVerticalValue, transformActiveVerticalUnit } from '@/measures/units';
import { OrvaneSettings } from '@/settings/screens/settingsTestIds';
import { OrvaneSettingsMapSlider, useThrottled } from '@/ui/settings/OrvaneSettingsMapSlider';
import { computeTestID } from '@/ui/testIds/computeTestID';

interface Props {
  /** As stored, in metres. */
  depth: number;
  label: 'depths_info_short' | 'shallow_area_info_short';
  description?: string;
  disabled: boolean;
  /** Every change goes to the account and to the chart engine: once a second is enough. */
  onChange: (depth: number) => void;
}

const CHANGE_INTERVAL = 1000;

/** A depth up to 10 m that the user slides to. */
export const DepthLimitSlider = ({ depth, label, description, disabled, onChange }: Props) => {
  const unit = useSelector(getVerticalUnitsSetting);
  const [shown, setShown] = useState(depth);
  const known = useRef(depth);
  /** Another slider takes the place of the one whose depth was changed elsewhere. */
  const [generation, setGeneration] = useState(0);
  useEffect(() => {
    if (depth !== known.current) {
      known.current = depth;
      setShown(depth);
      setGeneration((last) => last + 1);
    }
  }, [depth]);
  const store = useThrottled((changed: number) => {
    known.current = changed;
    onChange(changed);
  }, CHANGE_INTERVAL);

  const value = getActiveVerticalValue(unit, shown);
  return (
    <OrvaneSettingsMapSlider
      key={generation}
      min={0}
      max={10}
      step={0.1}
      value={shown}
      text={t(label, { value, unit: transformActiveVerticalUnit(unit, i18n) })}
      description={description}
      disabled={disabled}
      titleStyle={styles.title}
      wrapperStyles={styles.flat}
      testID={computeTestID(OrvaneSettings.MAP_DEPTH_TEXT, shown)}
      onChange={(moved) => {
        const rounded = Math.round(moved * 10) / 10;
        setShown(rounded);
        store(rounded);
      }}
    />
  );
};

const styles = StyleSheet.create({
  title: { fontSize: 16 },
  // On a card with others.
  flat: { shadowOpacity: 0, elevation: 0 },
});
