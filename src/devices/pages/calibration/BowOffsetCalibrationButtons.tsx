import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useRef } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { useHold } from '@/design/touch/useHold';
import { type TextKey, t } from '@/i18n/texts';
import { platform } from '@/platform';
import { bowOffsetAnimation } from './bowOffsetAnimation';

/** Milliseconds between two steps of a button that is held. */
const STEP = 50;
const WIDEST = 430;
const BUTTON = 80;

interface Props {
  isConnected: boolean;
  /** Turns the motor head by a step, to the left below 0. Answers once the motor has taken it, or won't. */
  setSteeringAngle: (step: number) => Promise<unknown>;
}

/**
 * Repeats a step for as long as the button is held. A call, another page or another application may take the touch away and
 * never give it back, and a motor that is connected anew must not go on turning. Nor must it after the release: a step that
 * comes before the last one is answered is left out, else they would wait in the motor's link.
 */
const useHeldSteps = ({ isConnected, setSteeringAngle }: Props) => {
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const isTurning = useRef(false);
  const canTurn = useIsFocused() && isConnected;
  const release = () => clearInterval(timer.current);
  useEffect(() => {
    if (!canTurn) clearInterval(timer.current);
  }, [canTurn]);
  useEffect(() => {
    const stop = platform().appState.subscribe((isActive) => isActive || clearInterval(timer.current));
    return () => {
      stop();
      clearInterval(timer.current);
    };
  }, []);
  const turn = async (step: number) => {
    if (!isTurning.current) {
      isTurning.current = true;
      await setSteeringAngle(step);
      isTurning.current = false;
    }
  };
  const hold = (step: number) => {
    release();
    // A browser tells of a press when it has lasted for 50 ms: by then the user may be elsewhere.
    if (canTurn && platform().appState.isActive()) {
      turn(step);
      timer.current = setInterval(() => turn(step), STEP);
    }
  };
  return { hold, release };
};

interface TurnProps {
  icon: GorlinIconsType;
  label: TextKey;
  onHold: () => void;
  onRelease: () => void;
}

const TurnButton = ({ icon, label, onHold, onRelease }: TurnProps) => {
  const { BrandPrincipleDefault, BrandPrincipleTranslucentDefault } = useGorlinTheme().theme.gorlinChips;
  const color = BrandPrincipleDefault.surface;
  return (
    <Pressable
      role="button"
      style={({ pressed }) => [
        styles.button,
        { borderColor: color },
        pressed && { backgroundColor: BrandPrincipleTranslucentDefault.surface },
      ]}
      {...useHold(onHold, onRelease)}
      // On phones a press lasts for 130 ms at least, however soon the finger has gone.
      onTouchEnd={onRelease}
      onTouchCancel={onRelease}
    >
      <GorlinIcon name={icon} color={color} />
      <GorlinText variant={TextVariant.Caption} style={[styles.label, { color }]}>
        {t(label)}
      </GorlinText>
    </Pressable>
  );
};

/** Turns the head of the motor, and shows where it has to point. */
export const BowOffsetCalibrationButtons = (props: Props) => {
  const { hold, release } = useHeldSteps(props);
  const { UI1Default, BrandPrincipleDefault } = useGorlinTheme().theme.gorlinChips;
  const { width, height } = useWindowDimensions();
  const { VectorAnimation } = platform();
  const animation = useMemo(
    () =>
      bowOffsetAnimation({
        line: UI1Default.on,
        ground: UI1Default.surface,
        mark: BrandPrincipleDefault.surface,
      }),
    [UI1Default, BrandPrincipleDefault],
  );
  return (
    <View style={styles.whole}>
      <View style={[styles.animation, { height: height / 3 }]}>
        <VectorAnimation source={animation} />
      </View>
      <View
        style={[
          styles.panel,
          {
            width: Math.min(Math.min(width, height) - 32, WIDEST),
            borderColor: BrandPrincipleDefault.surface,
          },
        ]}
      >
        <TurnButton
          icon={GorlinIcons.ChevronLeft}
          label="calibration_wizard.turn_left"
          onHold={() => hold(-1)}
          onRelease={release}
        />
        <TurnButton
          icon={GorlinIcons.ChevronRight}
          label="calibration_wizard.turn_right"
          onHold={() => hold(1)}
          onRelease={release}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  whole: { flexGrow: 1, alignItems: 'center', justifyContent: 'flex-end', gap: 16 },
  animation: { width: '100%' },
  panel: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: 8,
    borderWidth: 1,
    borderRadius: 12,
  },
  button: {
    width: BUTTON,
    height: BUTTON,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    userSelect: 'none',
  },
  label: { textAlign: 'center' },
});
