import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { GorlinShadowedView, GorlinSvg, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import type { Peripheral } from '../../device/registeredDevice';
import type { LiveData } from '../../link/motors/liveData';
import { ArcProgress } from '../../parts/cards/ArcProgress';
import { FlashingView } from '../deviceInfo/FlashingView';
import { BatteryDrawing } from '../motorSettings/BatteryDrawing';
import { getQuessaBatteryStatus } from '../motorSettings/batteryIcons';
import { dashboardOf } from './dashboard';
import { BLADES, NO_POSITION } from './modeIcons';

const SVG_SIZE = 140;
const GAUGE = 200;
const BLADES_SIZE = 175;
const TURN = { duration: 1500, easing: Easing.linear };
const STEER = { duration: 300, easing: Easing.linear };

/** The propeller, as it turns. */
const Blades = ({ isTurning }: { isTurning: boolean }) => {
  const angle = useSharedValue(0);
  useEffect(() => {
    if (isTurning) {
      angle.value = withRepeat(withTiming(360, TURN), -1);
      return () => {
        cancelAnimation(angle);
        angle.value = 0;
      };
    }
  }, [isTurning, angle]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }), [angle]);
  return (
    <Animated.View testID="blades-container" style={[styles.blades, turned]}>
      <GorlinSvg xmlSvgSrc={BLADES} size={BLADES_SIZE} />
    </Animated.View>
  );
};

/** What the motor does, turned as its head is. */
const ModeBadge = ({ icon, steering }: { icon: string; steering: number | undefined }) => {
  const { theme } = useGorlinTheme();
  const { surface, strokeOn } = theme.gorlinChips.UI1Default;
  const angle = useSharedValue(0);
  useEffect(() => {
    angle.value = steering === undefined ? 0 : withTiming(steering, STEER);
  }, [steering, angle]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }), [angle]);
  return (
    <Animated.View testID="svg-container" style={[styles.badgePlace, turned]}>
      <GorlinShadowedView
        shadowElevation="E1"
        style={[styles.badge, { backgroundColor: surface, borderColor: strokeOn }]}
      >
        <GorlinSvg testID="systemMode-svg" xmlSvgSrc={icon} size={SVG_SIZE} />
      </GorlinShadowedView>
    </Animated.View>
  );
};

interface Props {
  dataSet: LiveData;
  isConnected: boolean;
  peripherals?: readonly Peripheral[] | undefined;
  /** In which the user reads the boat's speed. */
  speedUnit?: string;
}

const isRemote = ({ deviceModel }: Peripheral) =>
  typeof deviceModel === 'string' && deviceModel.toLowerCase().includes('remote');

/** The batteries, and whether the motor knows where it is. */
const Signs = ({ dataSet, peripherals = [], hasPosition }: Props & { hasPosition: boolean }) => {
  const { motorBattery, getPeripheralBatteryByIndex } = getQuessaBatteryStatus(
    dataSet.systemData?.systemBatteryStatus,
  );
  const remote = getPeripheralBatteryByIndex(peripherals.find(isRemote)?.index);
  const motor = motorBattery();
  return (
    <View style={styles.signs}>
      {remote ? (
        <FlashingView isFlashing={remote.flashing} testID="flashing-remote-battery">
          <BatteryDrawing testID="svg-remote-battery" svg={remote.svg} size={28} />
        </FlashingView>
      ) : null}
      {motor ? (
        <FlashingView isFlashing={motor.flashing} testID="flashing-tm-battery">
          <BatteryDrawing testID="svg-tm-battery" svg={motor.svg} size={24} />
        </FlashingView>
      ) : null}
      {hasPosition ? null : <GorlinSvg testID="no-position" xmlSvgSrc={NO_POSITION} size={24} />}
    </View>
  );
};

/** How a newer trolling motor is just now: what it does, how fast, and with how much of its power. */
export const QuessaIntroCard = (props: Props) => {
  const { dataSet, isConnected, speedUnit } = props;
  const { theme } = useGorlinTheme();
  const now = dashboardOf(dataSet, isConnected, speedUnit);
  return (
    <View style={[styles.card, { backgroundColor: theme.gorlinChips.UI1Default.surface }]}>
      <View style={styles.top}>
        {isConnected ? (
          <>
            <View style={[styles.dot, { backgroundColor: markColor(theme, 'PositiveDefault') }]} />
            <GorlinText variant={TextVariant.Label1Bold}>{t('quessa_intro_card.connected')}</GorlinText>
            <Signs {...props} hasPosition={now.hasPosition} />
          </>
        ) : null}
      </View>
      <View testID="arc-progress" style={styles.gauge}>
        <ArcProgress
          size={GAUGE}
          largeProgress={now.powerShare}
          largeProgressGray={now.isIdle}
          smallProgress={now.wayShare}
          smallProgressGray={now.isIdle}
        />
        {now.propeller ? <Blades {...now.propeller} /> : null}
        <ModeBadge icon={now.icon} steering={now.steering} />
      </View>
      <GorlinText variant={TextVariant.Subtitle1Semibold} style={styles.centered}>
        {now.text ? t(now.text) : ''}
      </GorlinText>
      <View style={styles.readings}>
        {[now.speed, now.power].map(({ label, value }) => (
          <View key={label} style={styles.reading}>
            <GorlinText variant={TextVariant.Display4}>{value}</GorlinText>
            <GorlinText variant={TextVariant.Caption}>{t(label)}</GorlinText>
          </View>
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 12 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 32 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  signs: { flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 'auto' },
  gauge: { width: GAUGE, height: GAUGE, alignSelf: 'center', alignItems: 'center' },
  blades: { position: 'absolute', top: 12 },
  badgePlace: { position: 'absolute', top: 29 },
  badge: {
    width: SVG_SIZE,
    height: SVG_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: SVG_SIZE / 2,
  },
  centered: { textAlign: 'center' },
  readings: { flexDirection: 'row' },
  reading: { flex: 1, alignItems: 'center' },
});
