import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { type TextKey, t } from '@/i18n/texts';
import { PaperDivider, PaperSettingItems, PaperText } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { setAISConnection, setTrafficConnection } from './trafficOperations';
import { getAreTrafficSwitchesLocked, getIsAISEnabled, getIsTrafficEnabled } from './trafficState';

const ON_AND_OFF = [true, false] as const;

interface SwitchProps {
  title: TextKey;
  tip: TextKey;
  testID: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

const Switch = ({ title, tip, testID, isOn, onChange }: SwitchProps) => (
  <>
    <PaperSettingItems
      title={t(title)}
      items={[t('on'), t('off')]}
      rawItems={ON_AND_OFF}
      value={isOn}
      onChange={onChange}
      testID={computeTestID(testID, isOn)}
    />
    <PaperText style={styles.tip}>{t(tip)}</PaperText>
  </>
);

interface Props {
  ids: { traffic: string; ais: string };
  tips: { traffic: TextKey; ais: TextKey };
  /** How much of them is seen while they take no touch. */
  lockedOpacity: number;
}

/** Whom the chart shows: other users, ships that send AIS. */
export const TrafficSwitches = ({ ids, tips, lockedOpacity }: Props) => {
  const dispatch = useAppDispatch();
  const isLocked = useSelector(getAreTrafficSwitchesLocked);
  return (
    <View style={isLocked && { opacity: lockedOpacity, pointerEvents: 'none' }}>
      <Switch
        title="community_traffic"
        tip={tips.traffic}
        testID={ids.traffic}
        isOn={useSelector(getIsTrafficEnabled)}
        onChange={(isOn) => dispatch(setTrafficConnection(isOn))}
      />
      <PaperDivider />
      <Switch
        title="ais"
        tip={tips.ais}
        testID={ids.ais}
        isOn={useSelector(getIsAISEnabled)}
        onChange={(isOn) => dispatch(setAISConnection(isOn))}
      />
    </View>
  );
};

const styles = StyleSheet.create({ tip: { paddingHorizontal: 15, paddingBottom: 16 } });
